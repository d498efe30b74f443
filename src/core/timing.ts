/** In milliseconds: so soon nobody has seen that something else stands there now. */
export const GLANCE = 400
/** In milliseconds: so quickly nobody means two things by two presses, nor reads a question and answers it. */
export const QUICK = 500

/** How old figures may be that nobody pushes: between two questions for them. */
export const MINUTE = 60_000

/** A function whose calls are held back. */
export interface Paced<This, Args extends unknown[]> {
  (this: This, ...args: Args): void
  /** Forgets the call that still waits, as a screen does when it goes. */
  cancel(): void
}

/**
 * Runs the first call at once, then at most one in each period. The last call made during a period
 * runs at its end, unless `trailing` is off.
 */
export function throttle<This, Args extends unknown[]>(
  run: (this: This, ...args: Args) => unknown,
  period: number,
  { trailing = true } = {},
): Paced<This, Args> {
  let timer: ReturnType<typeof setTimeout> | undefined
  let waiting: (() => void) | undefined

  function start(call: () => void) {
    timer = setTimeout(() => {
      const next = waiting
      waiting = timer = undefined
      if (next) start(next)
    }, period)
    call()
  }

  function paced(this: This, ...args: Args) {
    const call = () => void run.apply(this, args)
    if (timer === undefined) start(call)
    else if (trailing) waiting = call
  }
  return Object.assign(paced, { cancel: () => void (waiting = undefined) })
}

/** Runs once, `wait` milliseconds after the last call of a burst, with the arguments of that call. */
export function debounce<This, Args extends unknown[]>(
  run: (this: This, ...args: Args) => unknown,
  wait: number,
): Paced<This, Args> {
  let timer: ReturnType<typeof setTimeout> | undefined

  function paced(this: This, ...args: Args) {
    clearTimeout(timer)
    timer = setTimeout(() => run.apply(this, args), wait)
  }
  return Object.assign(paced, { cancel: () => clearTimeout(timer) })
}

/** Calls that come while one is under way do nothing. */
export function oneAtATime<Args extends unknown[]>(run: (...args: Args) => Promise<unknown>) {
  let isRunning = false
  return async (...args: Args) => {
    if (isRunning) return
    isRunning = true
    try {
      await run(...args)
    } finally {
      isRunning = false
    }
  }
}

export const wait = (time: number) => new Promise<undefined>((resolve) => setTimeout(resolve, time))

/** How long the user waits for what a screen would rather know. What comes later he no longer expects. */
export const PATIENCE = 5_000

/** Goes on after this time, whether or not the work is done. */
export const waitAtMost = <Result>(time: number, work: Promise<Result>) => Promise.race([work, wait(time)])
