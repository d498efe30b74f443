import { MINUTE, wait } from '../../core/timing'

const FIRST = 1_000
const GROWTH = 1.5

/**
 * From a failure to the next try, in milliseconds: soon after the first one, then more and more seldom, yet no more
 * seldom than without any. Clients that a service has failed together do not all come back at the same moment.
 */
export const againAfter = (failures: number, every = MINUTE) =>
  Math.min(FIRST * GROWTH ** (failures - 1), every, MINUTE) * (1 - Math.random() / 4)

/**
 * Asks until there is an answer: for what a window wants to know once. While nobody sees the window it waits. Nothing
 * comes once `isWanted` no longer holds. What only one screen wants is for `useAnswer`, which ends with it.
 */
export function untilAnswered<Answer>(ask: () => Promise<Answer>): Promise<Answer>
export function untilAnswered<Answer>(
  ask: () => Promise<Answer>,
  isWanted: () => boolean,
): Promise<Answer | undefined>
export async function untilAnswered<Answer>(ask: () => Promise<Answer>, isWanted = () => true) {
  for (let failures = 1; isWanted(); failures++)
    try {
      const answer = await ask()
      return isWanted() ? answer : undefined
    } catch (error) {
      console.warn('untilAnswered', error)
      await wait(againAfter(failures))
      await windowSeen()
    }
}

const windowSeen = () =>
  new Promise<void>((resolve) => {
    const look = () => {
      if (document.visibilityState !== 'visible') return
      document.removeEventListener('visibilitychange', look)
      resolve()
    }
    document.addEventListener('visibilitychange', look)
    look()
  })
