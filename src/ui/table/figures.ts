const FIGURE = /^([+-]?[\d,]+)(\.\d+)?(\D*)$/

/** How wide the client's font draws what can follow a whole number, in digits. */
const widths: Record<string, number> = { '.': 0.52, '%': 1.57, K: 1.16, M: 1.34, B: 1.17, X: 1.13 }
const CHINESE = 1.88

const widthOf = (text: string) =>
  [...text].reduce((sum, sign) => sum + (/[\d+,-]/.test(sign) ? 1 : (widths[sign] ?? CHINESE)), 0)

/**
 * Where a cell puts its figure, so that the decimal points of a column lie below each other and sizes show at a
 * glance. Undefined for other texts. The number stays one text: who watches it change reads it whole.
 */
export function figureStyle(text: unknown): string | undefined {
  const [, whole, fraction = '', unit = ''] = (typeof text === 'string' && FIGURE.exec(text)) || []
  if (!whole) return undefined
  const tail = widthOf(fraction + unit)
  return `--tail: ${tail.toFixed(2)}ch; --figure: ${(widthOf(whole) + tail).toFixed(2)}ch`
}
