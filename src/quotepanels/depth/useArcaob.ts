import { computed, onScopeDispose, shallowRef, watch } from 'vue'
import { parseStockIdStr } from '../../core/session/stockId'
import { throttle } from '../../core/timing'
import type { QuotePush } from '../../net/push/quotePush'
import { quoteApi, type DepthAnswer } from '../../net/calls/quoteApi'
import { useAnswer } from '../../net/asking/useAnswer'
import { useTopics } from '../../net/quotes/useTopics'

interface DepthSource {
  stockId: string
  depth: number
  /** Entries at one price are added up. */
  merge?: boolean
  /** The points of the chart in place of the book. */
  chart?: boolean
}

const DRAW_TIME = 300
const ARCA = 1
const SGX = 10

export function topicOf({ stockId, depth, merge, chart }: DepthSource): string {
  const { market, symbol } = parseStockIdStr(stockId)
  const suffix = chart ? '.chart' : merge ? '.merge' : ''
  return `q.${market === 'sg' ? 'sgx' : 'arca'}ob.v2.${market}.${symbol}${suffix}|d=${depth}`
}

function load({ stockId, depth, merge = false, chart }: DepthSource): Promise<DepthAnswer> {
  const { market, symbol } = parseStockIdStr(stockId)
  const about = { market, symbol, type: market === 'sg' ? SGX : ARCA, depth }
  return chart ? quoteApi.depthChart(about) : quoteApi.depthOrderBook({ ...about, merge })
}

/** The whole order book of one exchange. Undefined until there is one of what was asked for. */
export function useArcaob(source: () => DepthSource | undefined) {
  const pushed = shallowRef<DepthAnswer>()
  const { answer, isLoading, failure, reload } = useAnswer(source, load)
  const topic = computed(() => {
    const about = source()
    return about && topicOf(about)
  })
  const take = throttle(({ quote }: QuotePush) => {
    const { bid = [], ask = [] } = quote?.[0].ob?.order_book ?? {}
    pushed.value = { bid, ask }
  }, DRAW_TIME)
  const forget = () => {
    take.cancel()
    pushed.value = undefined
  }
  watch(topic, forget, { flush: 'sync' })
  useTopics(() => (topic.value ? [topic.value] : []), take, {
    // What was pushed before the connection broke is older than the answer that comes now.
    onRenew: () => reload().then(() => failure.value || forget()),
  })
  onScopeDispose(forget)
  return { book: computed(() => pushed.value ?? answer.value), isLoading, failure, reload }
}
