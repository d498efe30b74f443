import { $env } from '../../core/env'

/** So often lists of orders load by themselves, in milliseconds, for changes of which no push tells. */
export const every = $env.isQuelvar ? 5_000 : 60_000
