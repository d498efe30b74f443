import type { QuoteRow } from '../../net/records/quoteRow'

/** Quote levels that include what holders have paid. */
const LEVELS: Record<string, number[]> = { hk: [1, 3], us: [2, 5], sh: [2], sz: [2] }

/** Whether the quotes of a market include what holders have paid, for users with the right level. */
export const hasChips = (market: string) => market in LEVELS

/** Whether the user may see what a stock's holders have paid; unknown until its quote row is there. */
export function isHighLevel(quote?: Partial<QuoteRow> | null): boolean | undefined {
  const { market, level } = quote ?? {}
  return market && level !== undefined ? !!LEVELS[market]?.includes(level) : undefined
}
