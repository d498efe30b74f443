/*
 * Joins the handlers of many modules into one Service, a table from method and path to handler.
 * Nearly all of them get the same desk, made once from the market and the broker, so their answers
 * rest on one market. The parts inside below have a path put in front of their own, as when GET
 * /api/v1/optiondate is reached under /quotes-dataservice-app; the others bring full paths.
 */
import type { Broker } from '../broker/broker'
import type { PracticeMarket } from '../market/market'
import { below, type Service } from '../service'
import { analysis } from './analysis'
import { charts } from './charts'
import { companyRecords } from './companyRecords'
import { connect } from './connect'
import { createQuoteDesk } from './desk'
import { depth } from './depth'
import { derivatives } from './derivatives'
import { details } from './details'
import { directory, spreads } from './directory'
import { financials } from './financials'
import { flows } from './flows'
import { costs } from './holdingCosts'
import { news } from './news'
import { options } from './options'
import { ranking } from './ranking'
import { search } from './search'
import { selfStock, type WatchLists } from './selfStock'
import { signals } from './signals'
import { statistics } from './statistics'
import { ticks } from './ticks'
import { warrantList } from './warrantList'

/** The quote-data service: all that is known of securities. */
export function quoteService(market: PracticeMarket, broker: Broker): Service {
  const desk = createQuoteDesk(market, broker)
  // Shared by selfStock and news, and made once for the life of the service: news looks here for
  // the securities that a user follows.
  const watchLists: WatchLists = new Map()
  return {
    ...below('/quotes-dataservice-app', {
      ...details(desk),
      ...charts(desk),
      ...ticks(desk),
      ...statistics(desk),
      ...flows(desk),
      ...costs(desk),
      ...depth(desk),
      ...ranking(desk),
      ...warrantList(desk),
      ...options(desk),
      ...spreads,
    }),
    ...below('/quotes-analysis-app', analysis(desk)),
    ...below('/quotes-selfstock', selfStock(broker, watchLists)),
    ...derivatives(desk),
    ...search(desk),
    ...directory(desk),
    ...news(desk, broker, watchLists),
    ...companyRecords(desk),
    ...financials(desk),
    ...signals(desk, broker),
    ...connect(desk),
  }
}
