/**
 * Leaves of a text the figure that a field takes, with so many decimals at most. The point stays even where there are
 * none: without it, 100.5 would become 1005.
 */
export function keepFigure(text: string, decimals = Infinity, others = /[^\d.]/g): string {
  // Chinese keyboards write digits in full width, and a full stop for the point.
  const plain = text.normalize('NFKC').replaceAll('。', '.')
  const [whole = '', ...rest] = plain.replace(others, '').split('.')
  return rest.length ? `${whole}.${rest.join('').slice(0, decimals)}` : whole
}

/**
 * The same for a price, in which a comma may be the key beside the point. It stands until the digits behind it tell: three
 * of them are thousands if that is more like the market. Without a market nobody knows.
 */
function keepPrice(text: string, market: number, decimals?: number): string {
  const typed = keepFigure(text, Infinity, /[^\d.,]/g)
  const [head = '', ...rest] = typed.split(',')
  const tail = rest.join('')
  if (!rest.length || typed.includes('.')) return keepFigure(text, decimals)
  const isEither = tail.length === 3 && /^[1-9]\d{0,2}$/.test(head)
  if (tail.length < 3 || (isEither && !market)) return `${head},${tail}`
  return isEither && Number(head + tail) < market * 30 ? head + tail : keepFigure(`${head}.${tail}`, decimals)
}

/** What is typed leaves in a field: with a `market`, in one for a price. */
export const keepTyped = (text: string, decimals?: number, market?: number) =>
  market === undefined ? keepFigure(text, decimals) : keepPrice(text, market, decimals)

/** The figure that a text on its way to one means: "007" is 7, "5." is 5 and ".5" is 0.5, "12,5" is 12.5. */
export const figureOf = (typed: string) =>
  typed
    .replace(/.*,\d{3}/, '')
    .replace(',', '.')
    .replace(/\.$/, '')
    .replace(/^0+(?=\d)/, '')
    .replace(/^\./, '0.')

/** A copied figure is a whole one, the first of several cells, and may have a comma for its point: "1.234,5" or "0,985". */
export function readCopied(text: string, decimals?: number): string {
  const first =
    text
      .normalize('NFKC')
      .split(/\s+/)
      .find((part) => /\d/.test(part)) ?? ''
  const hasComma = /\.\d+,\d|^\D*0,\d|,\d\d?\D*$/.test(first)
  return figureOf(keepFigure(hasComma ? first.replaceAll('.', '').replace(',', '.') : first, decimals))
}

/** Takes back at once what was typed or pasted and is no part of a figure, with the caret where it was. */
export function correctTyping(event: Event, decimals?: number, market?: number) {
  const { inputType, isComposing } = event as InputEvent
  // An input method that is still writing would add its text to the corrected one.
  if (isComposing) return
  const field = event.target as HTMLInputElement
  const read = (text: string) =>
    /Paste|Drop/.test(inputType) ? readCopied(text, decimals) : keepTyped(text, decimals, market)
  const kept = read(field.value)
  if (kept === field.value) return
  const caret = read(field.value.slice(0, field.selectionStart!)).length
  field.value = kept
  field.setSelectionRange(caret, caret)
}
