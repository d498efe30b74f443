import type { QuoteRight } from '../../core/settings/user'
import type { QuotationInfos } from '../trade/userApi'

/** Hong Kong product to quote level. Product 3 depends on the action code. */
const HK_LEVELS: Record<number, number> = { 2: 0, 4: 3, 5: 3, 6: 3, 7: 3, 16: 1 }
const US_LEVELS: Record<number, number> = { 0: 0, 1: 2, 23: 6 }

/**
 * The quote level of each market that follows from the user's rights: 0 is delayed, what the others are the
 * session state tells. A product that is not known here has no level.
 */
export function quoteLevelsOf({ quotationInfos: rights, highestQuotationInfos: best }: QuotationInfos) {
  return {
    ...(rights && {
      hkQuoteLevel: hkLevel(rights.hk),
      usQuoteLevel: usLevel(rights.usa),
      hsQuoteLevel: 2,
      usoQuoteLevel: rights.uso ? 1 : 0,
      usArcaQuoteLevel: rights.usaArca ? 2 : 0,
      usaThreeQuoteLevel: rights.usaThree ? 1 : 0,
      usaNationQuoteLevel: rights.usaNation ? 1 : 0,
    }),
    ...(rights &&
      best && {
        hkQuoteLevelHighest: hkLevel(best.hk),
        usQuoteLevelHighest: usLevel(best.usa),
        usoQuoteLevelHighest: best.uso ? 1 : 0,
        usaThreeQuoteLevelHighest: best.usaThree ? 1 : 0,
      }),
  }
}

function hkLevel(right: QuoteRight | undefined): number | undefined {
  if (!right) return 0
  if (right.productCode === 3) return right.actionCode === '1' ? 1 : 3
  return HK_LEVELS[right.productCode]
}

const usLevel = (right: QuoteRight | undefined): number | undefined =>
  right ? US_LEVELS[right.productCode] : 0
