import { computed, watch } from 'vue'
import type { PositionRecord } from '../../net/trade/assetRecords'
import type { QuoteRow } from '../../net/records/quoteRow'
import { useQuotes } from '../../net/quotes/useQuotes'
import { stockIdOf, stockOf } from '../../trade'
import { worthOf, type Worth } from './worth'

/** A position at the prices of now. Its `market` is that of quotes. */
export interface LivePosition extends PositionRecord {
  /** The market as the broker has it. */
  holdMarket: string
  quote?: QuoteRow
  worth: Worth
}

const httpProps = [
  ...['name', 'latestPrice', 'netchng', 'pctchng', 'priceBase', 'preClose', 'sQuote', 'msInfo', 'level'],
  'underlingSec',
]

/** The positions with their live quotes. Each is worked out again only when its own price has moved. */
export function useLivePositions(positions: () => readonly PositionRecord[]) {
  const ids = computed(() => positions().map(stockIdOf))
  const { quotes, refresher } = useQuotes(ids, { httpProps })
  const held = new WeakMap<PositionRecord, LivePosition>()

  function liveOf(position: PositionRecord, quote: QuoteRow | undefined): LivePosition {
    const before = held.get(position)
    if (before && before.quote === quote) return before
    const stock = stockOf(position)
    const worth = worthOf(position, stock.market, quote)
    const live = { ...position, ...stock, holdMarket: position.market, quote, worth }
    held.set(position, live)
    return live
  }

  // Some users have quotes only on request: they come with each answer of the broker.
  watch(positions, () => {
    const moving = new Set([...refresher.ids_realtime, ...refresher.ids_delay])
    refresher
      .refreshQuotes(refresher.ids.filter((id) => !moving.has(id)))
      .catch((error) => console.warn('useLivePositions', error))
  })

  return computed(() => positions().map((position, index) => liveOf(position, quotes.get(ids.value[index]!))))
}
