/** The control to which the user has gone by keyboard. */
let reached: EventTarget | null = null
document.addEventListener('focusin', ({ target }) => {
  const isReached = (target as Element).matches(
    ':is(a[href], button, input, summary, [tabindex="0"]):focus-visible',
  )
  reached = isReached ? target : null
})

/**
 * The key belongs to a control to which the user has gone by keyboard. One that was only clicked keeps the focus as
 * well, but nobody means to press it once more. Space does nothing to a link.
 */
export const isReached = ({ code, target }: KeyboardEvent) =>
  !!target && target === reached && !(code === 'Space' && target instanceof HTMLAnchorElement)
