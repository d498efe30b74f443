import { exchanges } from '../market/exchanges'
import type { PracticeMarket } from '../market/market'
import { inLanguage, type Service } from '../service'

/** Companies on their way to the exchange. */
export const ipo = (market: PracticeMarket): Service => ({
  /** The grey market trades what Hong Kong lists next. */
  'POST /api/query-ipo-grey/v1'({ headers }) {
    const today = exchanges.hk.dayAt(market.now())
    const next = [...market.listings.values()].filter((one) => one.market === 'hk' && one.firstDay > today)
    return {
      greyIpoInfoDTOS: next.map(({ symbol, name }) => ({
        exchangeType: 'HK',
        stockCode: symbol,
        stockName: inLanguage(name, headers),
      })),
    }
  },
})
