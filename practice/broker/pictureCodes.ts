import { randomInt } from 'node:crypto'
import { refuse } from './refusals'

const ALPHABET = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789'
const LENGTH = 4
const KEPT = 1000

/** Pictures of characters that a person has to read before a code is sent. */
export function createPictureCodes() {
  const answers = new Map<string, string>()

  return {
    /** A new picture takes the place of the last one under the same id. */
    draw(id: string): string {
      const answer = Array.from({ length: LENGTH }, () => ALPHABET[randomInt(ALPHABET.length)]).join('')
      answers.delete(id)
      answers.set(id, answer)
      if (answers.size > KEPT) answers.delete(answers.keys().next().value!)
      return drawing(answer)
    },

    /** One try for each picture. */
    check(id: unknown, typed: unknown) {
      const answer = answers.get(String(id))
      answers.delete(String(id))
      if (!answer || answer !== String(typed).toUpperCase()) throw refuse('wrongPictureCode')
    },
  }
}

function drawing(answer: string): string {
  const letters = [...answer].map((letter, i) => {
    const [x, y] = [25 + i * 33, 34 + randomInt(-4, 5)]
    return `<text x="${x}" y="${y}" transform="rotate(${randomInt(-25, 26)} ${x} ${y - 9})">${letter}</text>`
  })
  const lines = Array.from({ length: 4 }, () => {
    const [from, over, to] = [randomInt(50), randomInt(50), randomInt(50)]
    return `<path d="M0 ${from}Q75 ${over} 150 ${to}"/>`
  })
  return `<svg xmlns="http://www.w3.org/2000/svg" width="150" height="50">
<rect width="150" height="50" fill="#eef2f8"/>
<g fill="none" stroke="#7d93b8" stroke-width="1.5">${lines.join('')}</g>
<g fill="#23406e" font-family="monospace" font-size="28" font-weight="bold" text-anchor="middle">${letters.join('')}</g>
</svg>`
}
