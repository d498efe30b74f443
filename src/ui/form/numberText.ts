/**
 * Leaves of a text the figure that a field takes, with so many decimals at most. The point stays even where there are
 * none: without it, 100.5 would become 1005.
 */
export function keepFigure(text: string, decimals = Infinity): string {
  // Chinese keyboards write digits in full width, and a full stop for the point.
  const plain = text.normalize('NFKC').replaceAll('。', '.')
  const [whole = '', ...rest] = plain.replace(/[^\d.]/g, '').split('.')
  return rest.length ? `${whole}.${rest.join('').slice(0, decimals)}` : whole
}

/** The figure that a text on its way to one means: "007" is 7, "5." is 5 and ".5" is 0.5. */
export const figureOf = (typed: string) =>
  typed
    .replace(/\.$/, '')
    .replace(/^0+(?=\d)/, '')
    .replace(/^\./, '0.')

/** A typed comma stands between thousands, unless the figure before it is so large that it can only be the point. */
export const readTyped = (text: string, decimals?: number, pointFrom = Infinity) =>
  keepFigure(
    text.replace(/[,，]/g, (comma, at) => (Number(keepFigure(text.slice(0, at))) >= pointFrom ? '.' : comma)),
    decimals,
  )

/** A copied figure is a whole one, the first of several cells, and may have a comma for its point: "1.234,5" or "0,985". */
function readCopied(text: string, decimals?: number): string {
  const first =
    text
      .normalize('NFKC')
      .split(/\s+/)
      .find((part) => /\d/.test(part)) ?? ''
  const hasComma = /\.\d+,\d|^\D*0,\d|,\d\d?\D*$/.test(first)
  return figureOf(keepFigure(hasComma ? first.replaceAll('.', '').replace(',', '.') : first, decimals))
}

/** Takes back at once what was typed or pasted and is no part of a figure, with the caret where it was. */
export function correctTyping(event: Event, decimals?: number, pointFrom?: number) {
  const { inputType, isComposing } = event as InputEvent
  // An input method that is still writing would add its text to the corrected one.
  if (isComposing) return
  const field = event.target as HTMLInputElement
  const read = /Paste|Drop/.test(inputType) ? readCopied : readTyped
  const kept = read(field.value, decimals, pointFrom)
  if (kept === field.value) return
  const caret = read(field.value.slice(0, field.selectionStart!), decimals, pointFrom).length
  field.value = kept
  field.setSelectionRange(caret, caret)
}
