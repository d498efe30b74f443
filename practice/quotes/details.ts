import type { Service } from '../service'
import type { QuoteDesk } from './desk'
import { quoteRow } from './quoteFields'
import { readSecurity } from './reading'

interface StockId {
  market: string
  symbol: string
}

export const details = ({ market, viewOf }: QuoteDesk): Service => ({
  'POST /api/v3/detail': (call) => {
    const ids = (call.params.ids ?? []) as StockId[]
    const props = call.params.props as string[] | undefined
    const securities = ids
      .map((id) => market.find(id.market, id.symbol))
      .filter((found) => found !== undefined)
    return {
      list: securities.map((security) => quoteRow(readSecurity(security, viewOf(security, call)), props)),
    }
  },
})
