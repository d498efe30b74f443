import { againAfter } from '../http/again'
import { useNextRound } from './useNextRound'

/**
 * For what a screen loads in a way of its own, such as page by page: after a failure `load` comes again soon, then more
 * and more seldom, as long as somebody sees the screen.
 */
export function useAgain(load: () => unknown) {
  let failures = 0
  const plan = useNextRound(load)
  return {
    failed: () => plan(againAfter(++failures)),
    /** There is an answer, or another question. */
    settled() {
      failures = 0
      plan()
    },
  }
}
