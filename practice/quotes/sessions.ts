import type { Session } from '../market/exchanges'
import type { Security } from '../market/market'

const usSessions: Session[][] = [['pre', 'regular', 'after'], ['regular'], ['pre'], ['after']]

/** The sessions behind the number that a client sends. Only US stocks have more than one. */
export const sessionsOf = ({ market }: Security, asked: unknown): Session[] =>
  (market === 'us' && usSessions[Number(asked ?? 1)]) || ['regular']
