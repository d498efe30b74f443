import { $bus } from '../core/bus'

/** The user's rights give no quotes of Hong Kong that follow by themselves in real time. */
export const isHkDelayed = () => $bus.hkQuoteLevel === 0 || $bus.hkQuoteLevel === 1
