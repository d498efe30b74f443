import { parseStockIdStr } from '../../core/session/stockId'
import type { AnalysisPage, PageQuery } from '../../net/records/analysisRecords'
import { usePages } from './usePages'

const PAGE = 60

/** The days of one of a stock's histories; `about` names the stock, and what else the question needs. */
export const usePagesOfStock = <More extends object, Row>(
  about: () => (More & { stockId: string }) | undefined,
  ask: (query: PageQuery & Omit<More, 'stockId'>) => Promise<AnalysisPage<Row>>,
) =>
  usePages(about, ({ stockId, ...more }, nextPageRef) => {
    const { market, symbol } = parseStockIdStr(stockId)
    return ask({ ...more, market, symbol, direction: 0, nextPageRef, size: PAGE })
  })
