import { $env } from '../environment/env'
import { isEmpty, signOf, type NumberLike } from '../numbers'
import type { Scaled } from '../price'
import { englishUnits, unitWords, type Units } from './unitWords'

/** Quote data has this number in place of a missing value. */
const MISSING = 999999.999999

interface FormatOptions {
  /** The value is a whole number, scaled by 10 to this power: the `priceBase` of a quote row. */
  base?: NumberLike
  decimal?: number
  /** Puts "+" before a value above zero. */
  hasSign?: boolean
  /** Text for a missing value. */
  def?: string
}

/** A scaled value is told with its base. */
type ScaledOptions<Options> = Options & { base: NumberLike }

/** The number that a value stands for, or NaN. */
export function numberOf(value: NumberLike | Scaled): number {
  const number = isEmpty(value) ? NaN : Number(value)
  return Number.isFinite(number) && number !== MISSING ? number : NaN
}

function unscale(value: number, base: NumberLike): number {
  const power = Number(base || 0)
  return power < 0 ? value * 10 ** -power : value / 10 ** power
}

export function formatPercent(
  value: NumberLike,
  { base, divisor = 100, decimal = 2, hasSign, def }: FormatOptions & { divisor?: number } = {},
): string {
  const number = numberOf(value)
  if (Number.isNaN(number)) return def || '--'
  return `${signOf(number, hasSign)}${Math.abs(unscale(number, base) / divisor).toFixed(decimal)}%`
}

export function formatStockPrice(value: NumberLike, options?: FormatOptions): string
export function formatStockPrice(value: Scaled | undefined, options: ScaledOptions<FormatOptions>): string
export function formatStockPrice(
  value: NumberLike | Scaled,
  { base, decimal = 3, hasSign, def = '--' }: FormatOptions = {},
): string {
  const number = numberOf(value)
  if (Number.isNaN(number)) return def
  return signOf(number, hasSign) + Math.abs(unscale(number, base)).toFixed(decimal)
}

/**
 * The amount in its largest unit, and that unit's word. An amount below all units stays as it is, without the
 * digits that arithmetic has left behind it.
 */
function inUnits(amount: number, units: Units, decimal: number): [digits: string, word: string] {
  const unit = units.find(([size]) => amount >= size)
  return unit ? [(amount / unit[0]).toFixed(decimal), unit[1]] : [String(Number(amount.toPrecision(12))), '']
}

/** An amount with the units of the current language. `unit` follows the Chinese words only. */
export function formatBigNumber(value: NumberLike, options?: FormatOptions & { unit?: string }): string
export function formatBigNumber(
  value: Scaled | undefined,
  options: ScaledOptions<FormatOptions & { unit?: string }>,
): string
export function formatBigNumber(
  value: NumberLike | Scaled,
  { base, decimal = 2, hasSign, def = '--', unit = '' }: FormatOptions & { unit?: string } = {},
): string {
  const number = numberOf(value)
  // An empty `def` hides what is missing, but not what is wrong.
  if (Number.isNaN(number)) return isEmpty(value) ? def : def || '--'
  const [digits, word] = inUnits(Math.abs(unscale(number, base)), unitWords, decimal)
  return signOf(number, hasSign) + digits + word + (word && !$env.isLangEn ? unit : '')
}

/** The digits of an amount whose word `bigNumberUnit` gives: screens set the two side by side. */
export function formatBigNumberValue(value: NumberLike, options?: FormatOptions): string
export function formatBigNumberValue(value: Scaled | undefined, options: ScaledOptions<FormatOptions>): string
export function formatBigNumberValue(
  value: NumberLike | Scaled,
  { base, decimal = 2, hasSign, def = '--' }: FormatOptions = {},
): string {
  const number = numberOf(value)
  if (Number.isNaN(number)) return def
  return signOf(number, hasSign) + inUnits(Math.abs(unscale(number, base)), unitWords, decimal)[0]
}

export function bigNumberUnit(value: NumberLike, options?: Pick<FormatOptions, 'base'>): string
export function bigNumberUnit(
  value: Scaled | undefined,
  options: ScaledOptions<Pick<FormatOptions, 'base'>>,
): string
export function bigNumberUnit(
  value: NumberLike | Scaled,
  { base }: Pick<FormatOptions, 'base'> = {},
): string {
  return inUnits(Math.abs(unscale(numberOf(value), base)), unitWords, 0)[1]
}

/** An amount of a financial statement, which comes in units (code 0), thousands (1) or millions (2). */
export function formatBigNumberBrief(
  value: NumberLike,
  { base = '0', decimal = 2, hasSign, def = '--' }: FormatOptions = {},
): string {
  const number = numberOf(value)
  if (Number.isNaN(number)) return def
  const factor = { '1': 1e3, '2': 1e6 }[String(base)] ?? 1
  return signOf(number, hasSign) + inUnits(Math.abs(number) * factor, unitWords, decimal).join('')
}

/** An amount in K, M and B whatever the language. */
export function formatBigNumberEn(value: NumberLike, options?: FormatOptions): string
export function formatBigNumberEn(value: Scaled | undefined, options: ScaledOptions<FormatOptions>): string
export function formatBigNumberEn(
  value: NumberLike | Scaled,
  { base, decimal = 1, hasSign, def = '--' }: FormatOptions = {},
): string {
  const number = numberOf(value)
  if (Number.isNaN(number)) return def
  return signOf(number, hasSign) + inUnits(Math.abs(unscale(number, base)), englishUnits, decimal).join('')
}

/** A scaled price as text; nothing for a missing one, and a text that is no number as it came. */
export function toFixedByBase(value: NumberLike | Scaled, base: NumberLike, decimals = 3): string {
  if (isEmpty(value)) return ''
  const price = unscale(Number(value), base)
  if (Number.isNaN(price)) return typeof value === 'string' ? value : ''
  return price.toFixed(decimals)
}

/** Type 1: a price. Type 2: an amount of money. Any other: a whole number. */
export function formatPriceByType(value: NumberLike, type: number, market = 'HK'): string {
  if (isEmpty(value)) return ''
  const isPennyStock = market.toLowerCase() === 'us' && Number(value) < 1
  const decimals = type === 1 ? (isPennyStock ? 4 : 3) : type === 2 ? 2 : 0
  return toFixedByBase(value, 0, decimals)
}

/** The style class that colours a change. */
export function riseFallClass(change: NumberLike | Scaled): 'rose' | 'fall' | 'zero' | '' {
  const text = String(change ?? '')
  if (text.startsWith('-')) return 'fall'
  if (numberOf(change) > 0) return 'rose'
  return /^[0.]+$/.test(text) ? 'zero' : ''
}
