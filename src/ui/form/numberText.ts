/** Chinese keyboards write digits in full width, and a full stop for the point. */
const plainOf = (text: string) => text.normalize('NFKC').replaceAll('。', '.')

/**
 * Leaves of a text the figure that a field takes, with so many decimals at most. The point stays even where there are
 * none: without it, 100.5 would become 1005.
 */
export function keepFigure(text: string, decimals = Infinity, others = /[^\d.]/g): string {
  const [whole = '', ...rest] = plainOf(text).replace(others, '').split('.')
  return rest.length ? `${whole}.${rest.join('').slice(0, decimals)}` : whole
}
/** With its commas, for only the whole of it tells what they are. */
export const keepTyped = (text: string, decimals?: number) => keepFigure(text, decimals, /[^\d.,]/g)

/** The figure that a text on its way to one means: "007" is 7, "5." is 5 and ".5" is 0.5. */
export const figureOf = (typed: string) =>
  typed
    .replace(/\.$/, '')
    .replace(/^0+(?=\d)/, '')
    .replace(/^\./, '0.')

/**
 * Commas stand between thousands, or one is the point: "1,250.5", "12,5", "0,985". Where it can be both, as in "1,165",
 * the expected figure decides. Where it can be neither there is none.
 */
export function readFigure(text: string, expected = Infinity): string {
  const typed = keepTyped(text)
  const whole = typed.replaceAll(',', '')
  const isSingle = /^\d*,\d*$/.test(typed)
  const isGrouped = /^[1-9]\d{0,2}(,\d{3})+(\.\d*)?$/.test(typed)
  if (whole === typed || (isGrouped && (!isSingle || Number(whole) < expected * 30))) return figureOf(whole)
  const hasCommaPoint = isSingle || /^\d{1,3}(\.\d{3})+,\d*$/.test(typed)
  return hasCommaPoint ? figureOf(typed.replaceAll('.', '').replace(',', '.')) : ''
}

/** Takes back at once what was typed or pasted and is no part of a figure, with the caret where it was. */
export function correctTyping(event: Event, keep = (text: string) => keepFigure(text), read = readFigure) {
  const { inputType, isComposing } = event as InputEvent
  // An input method that is still writing would add its text to the corrected one.
  if (isComposing) return
  const field = event.target as HTMLInputElement
  const isCopied = /Paste|Drop/.test(inputType)
  /** Of several cells the first counts. */
  const correct = (text: string) => (isCopied ? read(/\S*\d\S*/.exec(plainOf(text))?.[0] ?? '') : keep(text))
  const kept = correct(field.value)
  if (kept === field.value) return
  const caret = correct(field.value.slice(0, field.selectionStart!)).length
  field.value = kept
  field.setSelectionRange(caret, caret)
}
