import { computed, onScopeDispose, shallowRef, watch } from 'vue'
import { parseStockIdStr } from '../../core/stockId'
import { throttle } from '../../core/timing'
import type { Tick } from '../../net/push/quotePush'
import type { PageContext, TickPage } from '../../net/stockTrades'
import { useAnswer } from '../../net/useAnswer'
import { useTopics } from '../../net/useTopics'
import { joinTicks, loadTicks, topicOf, type TickSource } from './ticks'

/** So many of the newest trades are kept. */
const LENGTH = 156
const DRAW_TIME = 200

/** The newest trades, the last one first. `source` undefined: none are wanted, or the user has no quotes for them. */
export function useTicks(source: () => TickSource | undefined) {
  const about = computed(() => {
    const wanted = source()
    return wanted && { ...wanted, topic: topicOf(wanted) }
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

  const { answer, isLoading, failure, reload } = useAnswer(() => about.value, loadTicks)
  const learn = (page: TickPage | undefined) => {
    if (!page) return
    known = joinTicks(known, page.list ?? []).slice(0, LENGTH)
    draw()
  }
  watch(answer, learn, { immediate: true, flush: 'sync' })
  useTopics(
    () => (about.value ? [about.value.topic] : []),
    ({ quote }) => {
      const tick = quote?.[0].tk?.data
      if (!tick) return
      known = joinTicks([tick], known).slice(0, LENGTH)
      drawSoon()
    },
    { onRenew: reload },
  )
  onScopeDispose(forget)

  return { ticks, priceBase: computed(() => answer.value?.priceBase), isLoading, failure, reload }
}

/**
 * The trades of the day for whoever looks back: the live ones, until older ones are asked for. From then on the
 * list stands still, until `follow` returns to the live ones.
 */
export function useTickHistory(source: () => TickSource, live: () => Tick[]) {
  /** Undefined while the live ones show. */
  const held = shallowRef<Tick[]>()
  const isEnd = shallowRef(false)
  const isLoading = shallowRef(false)
  const hasFailed = shallowRef(false)
  let pageCtx: PageContext | undefined
  let turn = {}

  function follow() {
    turn = {}
    held.value = pageCtx = undefined
    isEnd.value = isLoading.value = hasFailed.value = false
  }
  watch(() => JSON.stringify(source()), follow, { flush: 'sync' })
  onScopeDispose(follow)

  async function loadMore() {
    if (isLoading.value || isEnd.value) return
    const [asked, about] = [turn, source()]
    held.value ??= live()
    isLoading.value = true
    hasFailed.value = false
    // The live list may begin after the end of its first page: where the next one begins is asked for anew.
    const hasStart = pageCtx || parseStockIdStr(about.stockId).market === 'usoption'
    try {
      for (const isFirst of hasStart ? [false] : [true, false]) {
        const last = isFirst ? undefined : held.value.at(-1)
        const page = await loadTicks(about, { last, pageCtx })
        if (asked !== turn) return
        const before = held.value.length
        held.value = joinTicks(held.value, page.list ?? [])
        pageCtx = page.nextPageCtx
        isEnd.value = !isFirst && held.value.length === before
      }
    } catch (error) {
      if (asked !== turn) return
      console.log('getTickData===>', error)
      hasFailed.value = true
    }
    if (asked === turn) isLoading.value = false
  }

  return { list: computed(() => held.value ?? live()), isEnd, hasFailed, loadMore, follow }
}
