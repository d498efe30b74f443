/** The first character of each letter, in the order of pinyin. No syllable begins with i, u or v. */
const firsts = '阿八嚓哒妸发旮哈讥咔垃痳拏噢妑七呥扨它穵夕丫帀'
const letters = 'abcdefghjklmnopqrstwxyz'

const byPinyin = new Intl.Collator('zh-u-co-pinyin')
const known = new Map<string, string>([['行', 'h']]) // As in a bank, not in walking.

function initialOf(character: string): string {
  const found = known.get(character)
  if (found !== undefined) return found
  const place = [...firsts].findLastIndex((first) => byPinyin.compare(first, character) <= 0)
  const initial = /\p{Script=Han}/u.test(character) ? (letters[place] ?? '') : character.toLowerCase()
  known.set(character, initial)
  return initial
}

/** A Chinese name as people type it in a hurry: the first letters of its pinyin. */
export const initialsOf = (name: string) => [...name].map(initialOf).join('')
