import type { Text } from '../../src/core/texts'
import type { MarketState } from '../../src/net/quoteRow'
import type { Reading } from './reading'

const states = {
  pre: { status: 31, words: ['盘前交易', '盤前交易', 'Pre-Market'] },
  after: { status: 32, words: ['盘后交易', '盤後交易', 'After Hours'] },
  regular: { status: 3, words: ['交易中', '交易中', 'Trading'] },
  /** Out of hours the practice market trades on. */
  pause: { status: 3, words: ['练习交易中', '練習交易中', 'Practice Trading'] },
} satisfies Record<string, { status: number; words: Text }>

export function readMarketState({ security, view, text }: Reading): MarketState {
  const { status, words } = states[security.hours.stretchAt(view.time)?.session ?? 'pause']
  return { status, desc: text(words), statusDesc: words.map((name) => ({ name })) }
}
