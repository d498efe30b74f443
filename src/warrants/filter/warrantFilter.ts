import type { Text } from '../../core/texts/texts'
import { WarrantType, type WarrantFilter, type WarrantRange } from '../../net/records/warrantRow'
import type { Underlying } from '../underlying'

/** Bounds that the user types. */
const typedRanges = ['strike_price', 'exchange_ratio', 'call_price', 'implied_volatility'] as const
export type TypedRange = (typeof typedRanges)[number]

interface Choice {
  id: number
  name: Text
}

const ALL: Choice = { id: 0, name: ['全部', '全部', 'All'] }

export const types: Choice[] = [
  ALL,
  { id: WarrantType.bull, name: ['牛证', '牛證', 'Bull'] },
  { id: WarrantType.bear, name: ['熊证', '熊證', 'Bear'] },
  { id: WarrantType.put, name: ['认沽', '認沽', 'Put'] },
  { id: WarrantType.call, name: ['认购', '認購', 'Call'] },
]

export const moneynesses: Choice[] = [
  ALL,
  { id: 1, name: ['价内', '價內', 'ITM'] },
  { id: 2, name: ['价外', '價外', 'OTM'] },
]

type BucketField = 'to_expire_date' | 'leverage_ratio' | 'premium' | 'outstanding_ratio'

/** Bands that follow each other from 0 to an open end. */
const bucketsOf = (bounds: number[], names: Text[]) => [
  ALL,
  ...names.map((name, i) => ({ id: i + 1, name, range: { low: bounds[i - 1] ?? 0, up: bounds[i] ?? 0 } })),
]

export const buckets: Record<BucketField, (Choice & { range?: WarrantRange })[]> = {
  /** Months. */
  to_expire_date: bucketsOf(
    [3, 6, 12],
    [
      ['<3个月', '<3個月', '<3 Months'],
      ['3-6个月', '3-6個月', '3-6 Months'],
      ['6-12个月', '6-12個月', '6-12 Months'],
      ['>12个月', '>12個月', '>12 Months'],
    ],
  ),
  /** Ten-thousandths. */
  leverage_ratio: bucketsOf(
    [10_000, 50_000, 100_000],
    [
      ['<1倍', '<1倍', '<1 time'],
      ['1-5倍', '1-5倍', '1-5 times'],
      ['5-10倍', '5-10倍', '5-10 times'],
      ['>10倍', '>10倍', '>10 times'],
    ],
  ),
  /** Hundredths of a percent. */
  premium: bucketsOf([300, 600, 900], [['0-3'], ['3-6'], ['6-9'], ['> 9']]),
  /** Ten-thousandths of a percent. */
  outstanding_ratio: bucketsOf([300_000, 500_000, 700_000], [['< 30'], ['30-50'], ['50-70'], ['>70']]),
}

/** What the user has set. The numbers are ids of choices. */
export type FilterForm = {
  underlying?: Underlying
  type: number
  issuer: number
  moneyness: number
} & Record<BucketField, number> &
  Record<TypedRange, { low: string; up: string }>

export const emptyForm = (): FilterForm => ({
  underlying: undefined,
  ...{ type: 0, issuer: 0, moneyness: 0 },
  ...{ to_expire_date: 0, leverage_ratio: 0, premium: 0, outstanding_ratio: 0 },
  strike_price: { low: '', up: '' },
  exchange_ratio: { low: '', up: '' },
  call_price: { low: '', up: '' },
  implied_volatility: { low: '', up: '' },
})

/** In ten-thousandths, exactly. */
function scaleBound(text: string): number {
  const [whole, decimals = ''] = text.split('.')
  return Number(whole + decimals.padEnd(4, '0'))
}

/** Nothing unless both bounds are there. */
const rangeOf = ({ low, up }: FilterForm[TypedRange]): WarrantRange | undefined =>
  low && up ? { low: scaleBound(low), up: scaleBound(up) } : undefined

/** The first range that ends before it begins. */
export const findInvalidRange = (form: FilterForm): TypedRange | undefined =>
  typedRanges.find((field) => {
    const range = rangeOf(form[field])
    return range && range.up < range.low
  })

export function toWarrantFilter(form: FilterForm): WarrantFilter {
  const ranges = [
    ...typedRanges.map((field) => [field, rangeOf(form[field])]),
    ...Object.entries(buckets).map(([field, choices]) => [
      field,
      choices.find(({ id }) => id === form[field as BucketField])?.range,
    ]),
  ]
  const { underlying, issuer, type, moneyness } = form
  return {
    ...(underlying && { security_code: underlying.symbol }),
    filter: { issuer, type, moneyness, ...Object.fromEntries(ranges.filter(([, range]) => range)) },
  }
}
