import type { Broker } from './broker'
import { decrypt } from './loginKeys'
import { refuse } from './refusals'
import type { Session } from './sessions'
import type { Call } from '../service'

/** Host names of the test environments end their first word in "-sit" or "-uat". */
export const environmentOf = ({ host }: Call) => (/^[^.]*-(sit|uat)\./.test(host) ? 'test' : 'production')

/** A phone number or password that arrived encrypted. */
export const secret = (call: Call, name: string) => decrypt(call.params[name], environmentOf(call))

export const deviceOf = ({ headers }: Call) => String(headers['x-dev-id'] ?? '')

/** An answer for logged-in users only. The edition quelvar names its user by the token of the page around it. */
export const loggedIn =
  (broker: Broker, answer: (session: Session, call: Call) => unknown, options?: { onNewDevice: boolean }) =>
  (call: Call) => {
    const { authorization, 'x-zv-user-token': hosted } = call.headers
    const session = broker.sessions.read(hosted ?? authorization, options)
    if (!session) throw refuse(hosted === undefined ? 'notLoggedIn' : 'hostLoginEnded')
    return answer(session, call)
  }
