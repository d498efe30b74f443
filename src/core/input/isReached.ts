/** The controls to which the user has gone by keyboard, without clicking them since. */
const reached = new WeakSet<EventTarget>()
const REACHED = ':is(a[href], button, input, summary, [tabindex="0"]):focus-visible'

/** A menu left by mouse gives the focus back as if by keyboard, once a key was pressed on the control before. */
let isByPointer = false
document.addEventListener('keydown', () => (isByPointer = false), true)

// What gets the focus back from a dialog stays reached, though a dialog left by mouse gives it back without showing it.
document.addEventListener('focusin', ({ target }) => {
  if (!isByPointer && (target as Element).matches(REACHED)) reached.add(target!)
})
document.addEventListener(
  'pointerdown',
  (event) => {
    isByPointer = true
    event.composedPath().forEach((element) => reached.delete(element))
  },
  true,
)

/**
 * The key belongs to a control to which the user has gone by keyboard. One that was only clicked keeps the focus as
 * well, but nobody means to press it once more. Space does nothing to a link.
 */
export const isReached = ({ code, target }: KeyboardEvent) =>
  !!target && reached.has(target) && !(code === 'Space' && target instanceof HTMLAnchorElement)

/** Gives a control the keyboard, as if the user had gone there by it. */
export function reach(control: HTMLElement) {
  control.focus()
  reached.add(control)
}
