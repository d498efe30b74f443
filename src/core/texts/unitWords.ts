import { $env } from '../environment/env'
import { $t } from './texts'

/** The sizes from which an amount is told in a larger unit, with the unit's word; the largest first. */
export type Units = readonly (readonly [size: number, word: string])[]

export const englishUnits: Units = [
  [1e9, 'B'],
  [1e6, 'M'],
  [1e3, 'K'],
]

/** The units in which the current language counts. */
export const unitWords: Units = $env.isLangEn
  ? englishUnits
  : [
      [1e12, $t(['万亿', '萬億'])],
      [1e8, $t(['亿', '億'])],
      [1e4, $t(['万', '萬'])],
    ]
