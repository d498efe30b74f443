import { answerOnce } from '../answerOnce'
import type { Broker } from '../broker/broker'
import type { PracticeMarket } from '../market/market'
import type { ObjectStore } from '../platform/objectStore'
import { below, type Service } from '../service'
import { brokerArticles } from './articles'
import { brokerInfo } from './brokerInfo'
import { codes } from './codes'
import { ipo } from './ipo'
import { login } from './login'
import { passwords } from './passwords'
import { quelvar } from './quelvar'
import { assets } from './trade/assets'
import { cash } from './trade/cash'
import { intraday } from './trade/intraday'
import { optionExercises } from './trade/optionExercises'
import { orders } from './trade/orders'
import { otherDevice } from './trade/otherDevice'
import { smartOrders } from './trade/smartOrders'
import { terms } from './trade/terms'
import { tradeMarks } from './trade/tradeMarks'
import { tradeAccess } from './tradeAccess'
import { user } from './user'

/** The broker's own service: logins, accounts, orders, and what the broker publishes. */
export const brokerService = (broker: Broker, market: PracticeMarket, store: ObjectStore): Service => ({
  ...below(
    '/lumo-desk',
    answerOnce({
      ...login(broker),
      ...codes(broker),
      ...passwords(broker),
      ...tradeAccess(broker),
      ...user(broker),
      ...quelvar(broker),
      ...brokerInfo(broker, market, store),
      ...brokerArticles(market),
      ...ipo(broker, market),

      ...orders(broker, market),
      ...smartOrders(broker, market),
      ...optionExercises(broker, market),
      ...terms(broker, market),
      ...assets(broker),
      ...cash(broker),
      ...tradeMarks(broker),
    }),
  ),
  ...below('/stock-order-server', answerOnce(intraday(broker))),
  ...otherDevice(broker, market),
})
