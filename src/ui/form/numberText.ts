/** What a field takes: "int" digits, "float3" and "float4" a decimal number with at most so many decimals. */
export type NumberKind = 'int' | 'float' | 'float3' | 'float4'

/**
 * Leaves of a text what a field of that kind takes. A number copied from elsewhere may come with decimals. Decimals stay
 * decimals when what stands before their point is deleted, to be typed anew.
 */
export function keepNumber(text: string, kind: NumberKind, isPasted = false): string {
  if (kind === 'int') return (isPasted ? text.replace(/\..*/, '') : text).replace(/\D/g, '')
  const [whole = '', ...rest] = text
    .replace(/[^\d.]/g, '')
    .replace(/^\.$/, '0.')
    .split('.')
  if (!rest.length) return whole
  const decimals = rest.join('')
  return `${whole}.${kind === 'float' ? decimals : decimals.slice(0, Number(kind.slice(-1)))}`
}

/** Digits and points as Chinese keyboards may write them stand for the plain ones. */
const plain = (text: string) => text.normalize('NFKC').replaceAll('。', '.')

/** Takes back at once what was typed or pasted and the field does not keep, with the caret where it was. */
export function correctTyping(event: Event, keep: (text: string, isPasted: boolean) => string) {
  const field = event.target as HTMLInputElement
  const { inputType, isComposing } = event as InputEvent
  // An input method that is still writing would add its text to the corrected one.
  if (isComposing)
    return field.addEventListener('compositionend', (end) => correctTyping(end, keep), { once: true })
  const isPasted = /Paste|Drop/.test(inputType)
  const kept = keep(plain(field.value), isPasted)
  if (kept === field.value) return
  const caret = keep(plain(field.value.slice(0, field.selectionStart!)), isPasted).length
  field.value = kept
  field.setSelectionRange(caret, caret)
}
