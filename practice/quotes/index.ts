import type { Broker } from '../broker/broker'
import type { PracticeMarket } from '../market/market'
import { below, type Service } from '../service'
import { charts } from './charts'
import { createQuoteDesk } from './desk'
import { details } from './details'

/** The quote-data service: everything that is known of securities. */
export function quoteService(market: PracticeMarket, broker: Broker): Service {
  const desk = createQuoteDesk(market, broker)
  return below('/quotes-dataservice-app', { ...details(desk), ...charts(desk) })
}
