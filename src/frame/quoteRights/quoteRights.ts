import { $bus } from '../../core/session/bus'

const isBelow = (level = NaN, highest = NaN) => level < highest

/** Another device has real-time quotes that this one could have. */
export const areQuotesTaken = () =>
  ($bus.hkQuoteLevelHighest === 3 && isBelow($bus.hkQuoteLevel, 3)) ||
  ($bus.usQuoteLevelHighest === 2 && isBelow($bus.usQuoteLevel, 2)) ||
  $bus.usoQuoteLevel < $bus.usoQuoteLevelHighest ||
  $bus.usaThreeQuoteLevel < $bus.usaThreeQuoteLevelHighest
