import { answerOnce } from '../answerOnce'
import type { Broker } from '../broker/broker'
import type { PracticeMarket } from '../market/market'
import type { ObjectStore } from '../platform/objectStore'
import { below, type Service } from '../service'
import { brokerInfo } from './brokerInfo'
import { codes } from './codes'
import { ipo } from './ipo'
import { login } from './login'
import { passwords } from './passwords'
import { quelvar } from './quelvar'
import { assets } from './trade/assets'
import { orders } from './trade/orders'
import { tradeMarks } from './trade/tradeMarks'
import { tradeAccess } from './tradeAccess'
import { user } from './user'

/** The broker's own service: logins, accounts, and what the broker publishes. */
export const brokerService = (broker: Broker, market: PracticeMarket, store: ObjectStore): Service =>
  below(
    '/lumo-desk',
    answerOnce({
      ...login(broker),
      ...codes(broker),
      ...passwords(broker),
      ...tradeAccess(broker),
      ...user(broker),
      ...orders(broker, market),
      ...tradeMarks(broker),
      ...assets(broker),
      ...quelvar(broker),
      ...brokerInfo(broker, store),
      ...ipo(market),
    }),
  )
