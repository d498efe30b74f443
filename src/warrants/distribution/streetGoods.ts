import { moneyOf, type Scaled } from '../../core/price'
import type { StreetGoodsCell, StreetGoodsDetails } from '../../net/calls/derivativeApi'
import { textWidth } from '../../plot'
import { distributionTexts as t } from './distributionTexts'

const BESIDE_BAR = 12

/** The contracts of one side whose call prices lie in one range. */
export interface StreetGoodsRow {
  range: string
  /** Futures contracts that would weigh as much. */
  size: number
  /** The same with the change of the day. */
  text: string
  /** What is special about it. */
  mark: string
}

const inContracts = (hundredths?: number) => (hundredths === undefined ? '--' : (hundredths / 100).toFixed(1))

export function toRows(cells: readonly Partial<StreetGoodsCell>[] = [], priceBase: number): StreetGoodsRow[] {
  const edge = (price?: Scaled) => (price === undefined ? '--' : moneyOf(price, priceBase))
  return cells.map(({ prcLower, prcUpper, outstanding, change, heavyCargo, maxIncrease }) => ({
    range: `${edge(prcLower)}~${edge(prcUpper)}`,
    size: (outstanding ?? 0) / 100,
    text: `${inContracts(outstanding)}[${(change ?? 0) > 0 ? '+' : ''}${inContracts(change)}]`,
    mark: heavyCargo
      ? maxIncrease
        ? t.hightAndTopText
        : t.hightestText
      : maxIncrease
        ? t.topIncreaseText
        : '',
  }))
}

/** Both sides are drawn to one scale. */
export const largestOf = (...sides: StreetGoodsRow[][]) =>
  Math.max(0, ...sides.flat().map(({ size }) => size))

/** Pixels that the figures behind the longest bar may need. */
export const roomFor = (...sides: StreetGoodsRow[][]) =>
  2 * BESIDE_BAR + Math.max(0, ...sides.flat().map(({ text }) => textWidth(text, 12)))

/** How many bull contracts there are to one bear contract. */
export const hedgeRatio = ({ bullRatio, bearRatio }: StreetGoodsDetails) =>
  bearRatio ? `${(bullRatio / bearRatio).toFixed(1)}:1.0` : '--'
