/** The windows of the client share it: each holds it while the answer to a trade of its own is missing. */
const NAME = 'tradesUnderWay'

/** So many of them are this window's own. */
let own = 0

export function markTrade(answer: Promise<unknown>) {
  own++
  const end = answer.catch(() => {}).then(() => own--)
  // Only pages from insecure addresses lack locks.
  navigator.locks?.request(NAME, { mode: 'shared' }, () => end).catch((error) => console.warn(NAME, error))
}

export const isTradeUnderWayHere = () => own > 0

/** Resolves once none is under way, in whichever window. */
export async function tradesAnswered() {
  await navigator.locks?.request(NAME, () => {}).catch((error) => console.warn(NAME, error))
}

export async function areTradesUnderWay(): Promise<boolean> {
  const { held = [], pending = [] } = (await navigator.locks?.query().catch(() => {})) ?? {}
  return [...held, ...pending].some(({ name }) => name === NAME)
}
