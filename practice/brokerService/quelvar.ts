/*
 * Serves the user record and one flag of the user, secreFree, which one call reports and another
 * sets, and which the lock check before trades reads.
 */
import type { Broker } from '../broker/broker'
import { loggedIn } from '../broker/request'
import type { Service } from '../service'
import { userRecord } from './user'

/** What the edition quelvar asks in place of other editions' calls. */
export const quelvar = (broker: Broker): Service => ({
  'POST /api/user/zv-user-info/v1': loggedIn(broker, (session, call) =>
    userRecord(broker, session, call, call.params.activateToken === true),
  ),

  'POST /api/user/zv-need-trade-pwd/v1': loggedIn(broker, ({ user }) => ({
    secreFree: user.secreFree,
    amendment: false,
    orders: false,
    costPrice: '0',
  })),
  'POST /api/user/zv-need-trade-pwd-update/v1': loggedIn(broker, ({ user }, { params }) => {
    // Only the boolean true sets the flag; the text "true" or a missing value clears it.
    user.secreFree = params.secreFree === true
  }),
})
