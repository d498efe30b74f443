/*
 * Lays each row of levels over a baseline of zeros and asks whether another device holds the
 * real-time quotes.
 */
import { expect, it } from 'vitest'
import { $bus } from '../../core/session/bus'
import { areQuotesTaken } from './quoteRights'

const levels = {
  hkQuoteLevel: 0,
  hkQuoteLevelHighest: 0,
  usQuoteLevel: 0,
  usQuoteLevelHighest: 0,
  usoQuoteLevel: 0,
  usoQuoteLevelHighest: 0,
  usaThreeQuoteLevel: 0,
  usaThreeQuoteLevelHighest: 0,
}

it.each([
  [{}, false],
  [{ hkQuoteLevelHighest: 3 }, true],
  [{ hkQuoteLevelHighest: 3, hkQuoteLevel: 3 }, false],
  [{ hkQuoteLevelHighest: 1 }, false], // refreshed by hand, on every device
  [{ usQuoteLevelHighest: 2 }, true],
  [{ usQuoteLevelHighest: 2, usQuoteLevel: 6 }, false],
  [{ usoQuoteLevelHighest: 1 }, true],
  [{ usaThreeQuoteLevelHighest: 1 }, true],
])('%j: another device has the real-time quotes: %s', (part, isTaken) => {
  // The baseline goes in first, so no level of an earlier row remains.
  Object.assign($bus, levels, part)
  // Hong Kong counts only at a highest level of 3: own level 0 gives true, 3 gives false.
  expect(areQuotesTaken()).toBe(isTaken)
})
