import type { PracticeMarket } from '../market/market'
import { isGrey } from '../market/permissions'
import { inLanguage, type Service } from '../service'

/** Companies on their way to the exchange. */
export const ipo = (market: PracticeMarket): Service => ({
  /** The grey market trades what Hong Kong lists next. */
  'POST /api/query-ipo-grey/v1'({ headers }) {
    const next = [...market.listings.values()].filter(isGrey)
    return {
      greyIpoInfoDTOS: next.map(({ symbol, name }) => ({
        exchangeType: 'HK',
        stockCode: symbol,
        stockName: inLanguage(name, headers),
      })),
    }
  },
})
