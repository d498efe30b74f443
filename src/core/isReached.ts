/** The controls to which the user has gone by keyboard, without clicking them since. */
const reached = new WeakSet<EventTarget>()
const REACHED = ':is(a[href], button, input, summary, [tabindex="0"]):focus-visible'

// What gets the focus back from a dialog stays reached, though a dialog left by mouse gives it back without showing it.
document.addEventListener('focusin', ({ target }) => {
  if ((target as Element).matches(REACHED)) reached.add(target!)
})
document.addEventListener(
  'pointerdown',
  (event) => event.composedPath().forEach((element) => reached.delete(element)),
  true,
)

/**
 * The key belongs to a control to which the user has gone by keyboard. One that was only clicked keeps the focus as
 * well, but nobody means to press it once more. Space does nothing to a link.
 */
export const isReached = ({ code, target }: KeyboardEvent) =>
  !!target && reached.has(target) && !(code === 'Space' && target instanceof HTMLAnchorElement)
