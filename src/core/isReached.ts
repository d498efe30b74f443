/** The control to which the user has gone by keyboard. */
let reached: EventTarget | null = null
document.addEventListener('focusin', ({ target }) => {
  const isReached = (target as Element).matches(':is(button, input, summary, [tabindex="0"]):focus-visible')
  reached = isReached ? target : null
})

/**
 * The key belongs to a control to which the user has gone by keyboard. One that was only clicked keeps the focus as
 * well, but nobody means to press it once more.
 */
export const isReached = ({ target }: KeyboardEvent) => !!target && target === reached
