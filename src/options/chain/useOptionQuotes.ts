import { onScopeDispose, shallowReactive, shallowRef } from 'vue'
import { throttle } from '../../core/timing'
import type { OptionQuote } from '../../net/records/optionChain'
import { readPushedRow, type QuotePush } from '../../net/push/quotePush'
import { useTopics } from '../../net/quotes/useTopics'

/** Between two times at which what was pushed is drawn, and between two changes of what is subscribed. */
const DRAW_PERIOD = 300
const SCROLL_PERIOD = 500

export const optionQuoteTopic = (code: string) => `q.rt.v2.usoption.${code}.desktop_brf1`

/**
 * The quotes of a chain by the codes of its contracts. They come with the chain; of the contracts in view they are
 * kept live. A component that reads one of them is drawn again for that one alone. `onRenew`: pushes may have been
 * missed, load the chain again.
 */
export function useOptionQuotes({ onRenew }: { onRenew?: () => unknown } = {}) {
  const quotes = shallowReactive(new Map<string, OptionQuote>())
  const changed = new Map<string, OptionQuote>()
  const topics = shallowRef<string[]>([])
  /** What has been pushed since each question that waits for its answer. */
  const questions = new Set<Map<string, Partial<OptionQuote>>>()

  const draw = throttle(() => {
    for (const [code, quote] of changed) quotes.set(code, quote)
    changed.clear()
  }, DRAW_PERIOD)

  function receive(push: QuotePush) {
    const row = readPushedRow(push)
    if (!row) return
    const code = row.symbol
    for (const newer of questions) newer.set(code, { ...newer.get(code), ...row })
    const held = changed.get(code) ?? quotes.get(code)
    // A push tells only what has changed: without the rest it would have no scale.
    if (!held) return
    changed.set(code, { ...held, ...row } as OptionQuote)
    draw()
  }
  useTopics(() => topics.value, receive, { onRenew })

  const follow = throttle((codes: readonly string[]) => {
    topics.value = codes.filter((code) => quotes.has(code)).map(optionQuoteTopic)
  }, SCROLL_PERIOD)
  onScopeDispose(() => {
    draw.cancel()
    follow.cancel()
  })

  return {
    quotes: quotes as ReadonlyMap<string, OptionQuote>,

    /** Asks for a chain. Its answer does not undo what came since the question. */
    async load<Chain extends { quotes: readonly OptionQuote[] }>(ask: () => Promise<Chain>): Promise<Chain> {
      const newer = new Map<string, Partial<OptionQuote>>()
      questions.add(newer)
      try {
        const chain = await ask()
        return { ...chain, quotes: chain.quotes.map((quote) => ({ ...quote, ...newer.get(quote.code) })) }
      } finally {
        questions.delete(newer)
      }
    },
    /** Takes the quotes that a chain has brought. */
    hold(loaded: readonly OptionQuote[]) {
      for (const quote of loaded) {
        changed.delete(quote.code)
        quotes.set(quote.code, quote)
      }
    },
    /** These contracts are in view, and no others. */
    follow,
    /** The chain of another stock comes. */
    clear() {
      changed.clear()
      quotes.clear()
    },
  }
}
