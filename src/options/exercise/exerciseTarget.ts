import type { StockName } from '../../net/records/quoteRow'

/** An option that can be exercised. */
export interface ExerciseTarget {
  symbol: string
  /** Its market as the broker has it. */
  holdMarket: string
  name?: string
  /** The stock that it is on. */
  underlying?: StockName
  /** Contracts at hand. */
  enableAmount: number | string
}
