import dayjs from 'dayjs'
import { shallowRef, watch } from 'vue'
import type { KLineDirection } from '../../net/records/klineTypes'
import { quoteApi, type PositionCostDay } from '../../net/calls/quoteApi'
import { useAgain } from '../../net/asking/useAgain'

const DAYS_A_PAGE = 120
/** While the user goes through a list of stocks, only the one on which he stops is asked for. */
const STOCK_PAUSE = 300

export interface ChipsDay extends PositionCostDay {
  tradeDay: number
  priceBase: number
}

/** The last day of the page to ask for: whoever points at a day may go on to those before or after it. */
const pageAround = (day: number) =>
  Number(
    dayjs(String(day).slice(0, 8))
      .add(DAYS_A_PAGE / 10, 'week')
      .format('YYYYMMDD'),
  ) * 1e9

interface Question {
  stockId: string
  rights: KLineDirection
}

/**
 * What the holders of a stock had paid at the end of a day.
 * @param asked Which stock, and with which adjustment; nothing while nobody wants to know.
 * @param selected The day, as the digits YYYYMMDD000000000; 0 for the newest.
 */
export function usePositionCost(asked: () => Question | undefined, selected: () => number) {
  const shown = shallowRef<ChipsDay>()
  const days = new Map<number, ChipsDay>()
  /** The load under way, or about to begin. The reply to any other comes too late. */
  let current: object | undefined

  const again = useAgain(() => current || showSelected() || loadSelected())

  const newest = () => Math.max(...days.keys())

  async function load({ stockId: id, rights }: Question, day: number) {
    const asking = (current = {})
    const nextPageRef = day && Math.min(pageAround(day), newest())
    const request = { id, nextPageRef, count: DAYS_A_PAGE, rights }
    const reply = await quoteApi.positionCost(request).catch(() => undefined)
    if (asking !== current) return
    current = undefined
    if (!reply) return again.failed()
    again.settled()
    const { priceBase = 0, list = [] } = reply
    for (const one of list) {
      const tradeDay = Number(one.tradeDay)
      days.set(tradeDay, { ...one, tradeDay, priceBase })
    }
    if (showSelected() || !list.length) return
    // Meanwhile the pointer may have moved on. Else nothing is known of that day.
    if (selected() !== day) loadSelected()
    else shown.value = undefined
  }

  function loadSelected() {
    const question = asked()
    if (question) void load(question, days.size ? selected() : 0)
  }

  /** Of a day that has yet to trade, the newest one tells. */
  function showSelected(): boolean {
    const day = selected()
    const found = days.get(day ? Math.min(day, newest()) : newest())
    if (found) shown.value = found
    return !!found
  }

  watch(selected, () => {
    if (!showSelected() && !current) loadSelected()
  })
  watch(
    [() => asked()?.stockId, () => asked()?.rights],
    ([stockId], [before], onCleanup) => {
      days.clear()
      again.settled()
      shown.value = undefined
      current = stockId ? {} : undefined
      const isNext = before && stockId !== before
      const timer = setTimeout(loadSelected, isNext ? STOCK_PAUSE : 0)
      onCleanup(() => clearTimeout(timer))
    },
    { immediate: true },
  )
  return shown
}
