import { $bus } from '../../core/session/bus'
import type { OrderBookLevel, QuoteRow } from '../../net/records/quoteRow'
import { isMainland } from '../../quote'

type Row = Partial<QuoteRow>

export const isGrey = ({ greyFlag }: Row) => greyFlag === 1 || greyFlag === 2

/** How many price levels the user can choose for a stock of this market. */
export function levelChoices({ market }: Row): number[] {
  if (market === 'sg') return [1]
  return isMainland(market) ? [1, 5] : [1, 5, 10]
}

/** The number that was chosen last, or else the most. */
export function defaultLevel(row: Row, stored: unknown): number {
  const choices = levelChoices(row)
  return choices.find((level) => level === Number(stored)) ?? choices.at(-1)!
}

/** The user's quotes bring an order book for this stock. */
export function hasOrderBook(row: Row): boolean {
  if (row.market === 'hk') return isGrey(row) || ($bus.hkQuoteLevel !== 0 && $bus.hkQuoteLevel !== 1)
  return row.market !== 'us' || $bus.usQuoteLevel === 2
}

/** Where the best prices of a US stock come from: one exchange, or all of them together. */
type UsQuote = 'NSDQ' | 'BBO'

export function usQuoteOf({ market }: Row): UsQuote | undefined {
  if (market !== 'us') return undefined
  if ($bus.usaNationQuoteLevel === 1) return 'BBO'
  return $bus.usQuoteLevelHighest === 2 && !$bus.usaNationQuoteLevel ? 'NSDQ' : undefined
}

export const isUsQuoteOpen = (source: UsQuote | undefined) =>
  source === 'BBO' ? $bus.usaNationQuoteLevel === 1 : source !== 'NSDQ' || $bus.usQuoteLevel === 2

/** A quantity as the levels show it: of mainland stocks in lots. */
export function sizeText(size: number, row: Row): string {
  const quantity = size / (isMainland(row.market) ? row.trdUnit || 100 : 1)
  const magnitude = Math.abs(quantity)
  if (!quantity) return '--'
  if (magnitude < 1000) return String(quantity)
  return magnitude < 1e6 ? `${(quantity / 1000).toFixed(2)}K` : `${(quantity / 1e6).toFixed(2)} M`
}

/** How the best bid and ask share what is on offer. Sizes may come as text. */
export function sharesOf(level: OrderBookLevel | undefined) {
  if (!level) return { buy: '0', sell: '0', width: 50 }
  const [bidSize, askSize] = [Number(level.bidSize), Number(level.askSize)]
  if (!(bidSize + askSize)) return { buy: '--', sell: '--', width: 50 }
  const buy = ((bidSize / (bidSize + askSize)) * 100).toFixed(2)
  return { buy: `${buy}%`, sell: `${(100 - Number(buy)).toFixed(2)}%`, width: Number(buy) }
}

type Side = 'bid' | 'ask'

/** What stands on a side from the best price down to a level. */
export const amountDownTo = (levels: readonly OrderBookLevel[], side: Side, place: number) =>
  levels.slice(0, place + 1).reduce((sum, level) => sum + Number(level[`${side}Size`]), 0)
