import { makeI18n } from './texts'

/** English counts by other units; a power of 10 reads right behind a number and before a currency. */
export const unitTexts = {
  tenThousand: ['万', '萬', '×10⁴'],
  hundredMillion: ['亿', '億', '×10⁸'],
  trillion: ['万亿', '萬億', '×10¹²'],
} as const

export const unitWords = makeI18n(unitTexts)
