import { computed, onScopeDispose, shallowRef, watch } from 'vue'
import { parseStockIdStr } from '../../core/session/stockId'
import { throttle } from '../../core/timing'
import type { Tick } from '../../net/push/quotePush'
import type { PageContext, TickPage } from '../../net/calls/stockTrades'
import { useAgain } from '../../net/asking/useAgain'
import { useAnswer } from '../../net/asking/useAnswer'
import { useTopics } from '../../net/quotes/useTopics'
import { isOlder, joinTicks, loadTicks, topicsOf, type TickSource } from './ticks'

/** So many of the newest trades are kept. */
const LENGTH = 156
const DRAW_TIME = 200

/** The newest trades, the last one first. `source` undefined: none are wanted, or the user has no quotes for them. */
export function useTicks(source: () => TickSource | undefined) {
  const about = computed(() => {
    const wanted = source()
    return wanted && { ...wanted, topics: topicsOf(wanted) }
  })

  /** What is known so far. Pushes count also while the first page is on its way. */
  let known: Tick[] = []
  const ticks = shallowRef<Tick[]>([])
  const draw = () => void (ticks.value = known)
  const drawSoon = throttle(draw, DRAW_TIME)
  const forget = () => {
    drawSoon.cancel()
    known = []
    draw()
  }
  watch(() => JSON.stringify(about.value), forget, { flush: 'sync' })

  // Now and then anew: a day may have begun, and a push may have been lost.
  const { answer, isLoading, failure, reload } = useAnswer(() => about.value, loadTicks, { every: 60_000 })
  const learn = (page: TickPage | undefined) => {
    const [newest] = page?.list ?? []
    if (newest)
      known = joinTicks(
        page!.list!,
        known.filter((tick) => isOlder(newest, tick)),
      ).slice(0, LENGTH)
    draw()
  }
  watch(answer, learn, { immediate: true, flush: 'sync' })
  useTopics(
    () => about.value?.topics ?? [],
    ({ quote }) => {
      const tick = quote?.[0].tk?.data
      if (!tick) return
      known = joinTicks([tick], known).slice(0, LENGTH)
      drawSoon()
    },
    { onRenew: reload },
  )
  onScopeDispose(forget)

  return {
    ticks,
    priceBase: computed(() => answer.value?.priceBase),
    /** For the first time. */
    isLoading: computed(() => isLoading.value && !answer.value),
    failure,
    reload,
  }
}

/**
 * The trades of the day for whoever looks back: the live ones, until `hold` is called or older ones are asked for.
 * From then on the list stands still, and only grows at its end, until `follow` returns to the live ones.
 */
export function useTickHistory(source: () => TickSource, live: () => Tick[]) {
  /** Undefined while the live ones show. */
  const held = shallowRef<Tick[]>()
  const isEnd = shallowRef(false)
  const isLoading = shallowRef(false)
  const hasFailed = shallowRef(false)
  let pageCtx: PageContext | undefined
  /** The last trade of the newest page. */
  let bottom: Tick | undefined
  let turn = {}
  const again = useAgain(loadMore)

  function follow() {
    turn = {}
    again.settled()
    held.value = pageCtx = bottom = undefined
    isEnd.value = isLoading.value = hasFailed.value = false
  }
  watch(() => JSON.stringify(source()), follow, { flush: 'sync' })
  onScopeDispose(follow)

  const hold = () => (held.value ??= live())

  async function loadMore() {
    if (isLoading.value || isEnd.value) return
    const [asked, about] = [turn, source()]
    const isOption = parseStockIdStr(about.stockId).market === 'usoption'
    isLoading.value = true
    try {
      // Each page tells where the next one begins. The first one has the trades of now, which are here already.
      for (let isFound = false; !isFound && !isEnd.value;) {
        const isFirst = !pageCtx && !isOption
        const end = hold().at(-1)
        const { list = [], nextPageCtx } = await loadTicks(about, { last: end, pageCtx })
        if (asked !== turn) return
        const older = list.filter((tick) => !end || isOlder(tick, end))
        held.value = [...hold(), ...older]
        isFound = !isFirst && older.length > 0
        const last = list.at(-1)
        isEnd.value = !last || (!!bottom && !isOlder(last, bottom))
        bottom = last
        pageCtx = nextPageCtx
      }
      hasFailed.value = false
      again.settled()
    } catch (error) {
      if (asked !== turn) return
      console.log('getTickData===>', error)
      hasFailed.value = true
      again.failed()
    }
    if (asked === turn) isLoading.value = false
  }

  return { list: computed(() => held.value ?? live()), isEnd, hasFailed, hold, loadMore, follow }
}
