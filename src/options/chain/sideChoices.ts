/*
 * Pairs each side a chain can show with its label, both first.
 */
import { ChainSide } from './chainRows'
import { chainTexts as t } from './chainTexts'

export const sideChoices = [
  { value: ChainSide.both, label: t.allTypes },
  { value: ChainSide.call, label: t.call },
  { value: ChainSide.put, label: t.put },
]
