import type { IndicatorCode } from '../../indicators/indicators'

/** What the user should know of each indicator, in one language. Formulas have a line for each value. */
export type IndicatorHelp = Record<
  IndicatorCode,
  {
    meaning: string
    formula?: string
    /** How its values are commonly read. */
    references: readonly string[]
  }
>
