/*
 * Tells the state of a security's market at the time of the view, as a status number and as words
 * in three languages. A grey security goes by its first day alone, any other by the session of its
 * hours.
 */
import type { Text } from '../../src/core/texts/texts'
import type { MarketState } from '../../src/net/records/quoteRow'
import { isGrey } from '../market/permissions'
import type { Reading } from './reading'

const states = {
  pre: { status: 31, words: ['盘前交易', '盤前交易', 'Pre-Market'] },
  after: { status: 32, words: ['盘后交易', '盤後交易', 'After Hours'] },
  regular: { status: 3, words: ['交易中', '交易中', 'Trading'] },
  beforeGrey: { status: 54, words: ['等待暗盘', '等待暗盤', 'Before Grey Market'] },
  grey: { status: 55, words: ['暗盘交易中', '暗盤交易中', 'Grey Market'] },
  /** Out of hours the practice market trades on. */
  pause: { status: 3, words: ['练习交易中', '練習交易中', 'Practice Trading'] },
} satisfies Record<string, { status: number; words: Text }>

export function readMarketState({ security, view, text }: Reading): MarketState {
  const { hours, firstDay } = security
  // Between sessions there is no stretch, and pause then gives the same status as regular trading.
  const session = hours.stretchAt(view.time)?.session ?? 'pause'
  const phase = hours.dayAt(view.time) < firstDay ? 'beforeGrey' : 'grey'
  const { status, words } = states[isGrey(security) ? phase : session]
  return { status, desc: text(words), statusDesc: words.map((name) => ({ name })) }
}
