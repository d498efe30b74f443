import { makeI18n } from '../../../core/texts/texts'
import type { MarketBreadth } from '../../../net/records/rankRow'

export const breadthTexts = makeI18n({
  down: [
    (count: number, percent: number) => `跌${count}家 (${percent}%)`,
    undefined,
    (count, percent) => `${count} Loss (${percent}%)`,
  ],
  downLimit: [(count: number) => `跌停${count}家`, undefined, (count) => `${count} Limit Down`],
  unchanged: [(count: number) => `平 (${count})`, undefined, (count) => `(${count}) Unchange`],
  suspended: [(count: number) => `停牌${count}家`, undefined, (count) => `${count} Suspension of Trading`],
  up: [
    (count: number, percent: number) => `涨${count}家 (${percent}%)`,
    (count, percent) => `升${count}家 (${percent}%)`,
    (count, percent) => `${count} Gain (${percent}%)`,
  ],
  upLimit: [(count: number) => `涨停${count}家`, (count) => `漲停${count}家`, (count) => `${count} Limit up`],
  upStop: ['涨停', '漲停', 'Limit up'],
  downStop: ['跌停', '跌停', 'Limit Down'],
})

interface BreadthBar {
  text: string
  /** So many stocks. */
  value: number
}

const FALLS = ['<-10~-8', '-8~-6', '-6~-4', '-4~-2', '-2~0']
const RISES = ['0~2', '2~4', '4~6', '6~8', '8~<10']

/**
 * Stocks by the change of their prices, those that fell the most first and the unchanged ones in the middle. On
 * the mainland, where a price may move only so far in a day, the stocks that have come that far stand at the ends.
 */
export function toBreadthBars(
  { detail = [], unchange = 0, limitDown = 0, limitUp = 0 }: MarketBreadth,
  hasLimits: boolean,
): BreadthBar[] {
  const inPairs = (texts: string[], from: number) =>
    texts.map((text, i) => ({ text, value: (detail[from + 2 * i] ?? 0) + (detail[from + 2 * i + 1] ?? 0) }))
  const bars = [...inPairs(FALLS, 0), { text: '0', value: unchange }, ...inPairs(RISES, 10)]
  if (!hasLimits) return bars
  return [
    { text: breadthTexts.downStop, value: limitDown },
    ...bars,
    { text: breadthTexts.upStop, value: limitUp },
  ]
}

/** Of all stocks in whole percent. */
export const shareOf = (count: number, { total }: MarketBreadth) =>
  total ? Math.round((count / total) * 100) : 0
