const HIGHEST = 100_000_000

/** What a field for values keeps of a text: a number up to a hundred million, with so many decimals at most. */
export function keepValue(text: string, decimals: number): string {
  const typed = text.replace(/\s/g, '')
  const [number] = new RegExp(`^\\d*(\\.\\d{0,${decimals}})?`).exec(typed)!
  if (number === '.') return '0.'
  return Number(number) > HIGHEST ? String(HIGHEST) : number.replace(/^0+(?=\d)/, '')
}
