/** A number as data brings it: itself, its text, or missing. */
export type NumberLike = number | string | null | undefined

export function isEmpty(value: unknown): value is null | undefined | '' {
  return value === null || value === undefined || value === ''
}

/** "-" below zero, and "+" above it where it is asked for. */
export function signOf(value: number, hasSign = false): string {
  return value < 0 ? '-' : hasSign && value > 0 ? '+' : ''
}

/** Puts commas between the thousands of a plain decimal text. */
function groupThousands(text: string, separator = ','): string {
  const [whole = '', ...fraction] = text.split('.')
  return [whole.replace(/\B(?=(\d{3})+$)/g, separator), ...fraction].join('.')
}

interface CommaOptions {
  decimal?: number
  /** Pads a shorter fraction; a longer one stays whole. Only without `decimal`. */
  minDecimal?: number
  hasSign?: boolean
  def?: string
}

export function formatNumberComma(
  value: NumberLike,
  { decimal, minDecimal, hasSign = false, def = '' }: CommaOptions = {},
): string {
  const number = isEmpty(value) ? NaN : Number(value)
  if (Number.isNaN(number)) return def

  const magnitude = Math.abs(number)
  const fraction = String(magnitude).split('.')[1] ?? ''
  const places = decimal ?? Math.max(minDecimal ?? 0, fraction.length)
  return signOf(number, hasSign) + groupThousands(magnitude.toFixed(places))
}

export function thousandsFormat(value: NumberLike, decimals = 2): string {
  return formatNumberComma(value, { decimal: decimals })
}

/** Rounds up to `decimals` places, so that a strike or call level never reads lower than it is. */
export function numberFormat(value: NumberLike, decimals = 0, point = '.', separator = ','): string {
  const read = Number(String(value).replace(/[^\d+\-eE.]/g, ''))
  const number = Number.isFinite(read) ? read : 0
  const places = Number.isFinite(decimals) ? Math.abs(decimals) : 0
  const rounded = places ? movePoint(Math.ceil(movePoint(number, places)), -places) : Math.round(number)
  const [whole = '', ...fraction] = rounded.toFixed(places).split('.')
  return [groupThousands(whole, separator), ...fraction].join(point)
}

/** Multiplies by a power of 10 without the error that 1.1 * 100 has. */
function movePoint(value: number, places: number): number {
  const [digits, exponent = '0'] = String(value).split('e')
  return Number(`${digits}e${Number(exponent) + places}`)
}

/** Rounds halves upward. `pad` keeps the zeros at the end. */
export function roundToFixed(value: unknown, decimals: number, pad = false): string {
  if (typeof value !== 'number' || !Number.isFinite(value)) return '--'
  const rounded = Math.round(value * 10 ** decimals) / 10 ** decimals
  return pad ? rounded.toFixed(decimals) : String(rounded)
}
