import { randomInt } from 'node:crypto'
import type { Deliver } from './deliver'
import { refuse } from './refusals'

/** What a code is good for, as the clients number it. */
export const CodeUse = {
  emailFactor: 5,
  resetPassword: 102,
  login: 106,
  smsFactor: 108,
  tradePassword: 201,
  /** Not a number of the clients': these codes have calls of their own. */
  accountReset: -1,
  token: -2,
} as const

const LIFE = 5 * 60_000
const TRIES = 5

interface SentCode {
  code: string
  expires: number
  triesLeft: number
}

/** Six-digit codes on their way to a phone, a mailbox or a token device, and back. */
export function createCodes(deliver: Deliver) {
  const sent = new Map<string, SentCode>()

  return {
    send(use: number, to: string): string {
      const code = String(randomInt(1_000_000)).padStart(6, '0')
      sent.set(`${use} ${to}`, { code, expires: Date.now() + LIFE, triesLeft: TRIES })
      deliver(to, `your code is ${code}`)
      return code
    },

    /** Leaves the code good, since some tasks take several calls. */
    check,

    /** The last use of a code. */
    spend(use: number, to: string, code: unknown) {
      check(use, to, code)
      sent.delete(`${use} ${to}`)
    },
  }

  function check(use: number, to: string, code: unknown) {
    const known = sent.get(`${use} ${to}`)
    if (!known || known.expires < Date.now() || known.triesLeft-- < 1) throw refuse('codeExpired')
    if (known.code !== code) throw refuse('wrongCode')
  }
}
