import { $bus } from '../core/session/bus'

/** Hong Kong lists come late unless the user has quotes that follow by themselves. */
export const isDelayedFor = (market: string) =>
  market === 'hk' && ($bus.hkQuoteLevel === 0 || $bus.hkQuoteLevel === 1)
