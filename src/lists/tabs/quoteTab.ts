import type { Text } from '../../core/texts/texts'

export type PickerType = 'industry' | 'etf' | 'concept'

/** A tab above a list. */
export interface QuoteTab {
  /** In the user's language already, or in all. */
  text: string | Text
  /** Mostly the code of a ranked list. */
  value: string | number
  /** It does not switch at once, but opens a picker. */
  type?: PickerType
}
