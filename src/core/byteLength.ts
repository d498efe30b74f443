/** Room that a text takes, counted in Latin characters; a Chinese one takes that of `wide`. */
export function getByteLength(text: string, wide = 2): number {
  let length = 0
  for (const char of text) length += char.charCodeAt(0) <= 128 ? 1 : wide
  return length
}
