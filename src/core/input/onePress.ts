import { QUICK } from '../timing'
import { ACTS, isTextField, LINES } from './keys'

/** In pixels: a hand that clicks moves the pointer by less, though not as far as the next row. */
export const TREMBLE = 10

/** Where a click costs money, answers a question or takes a choice. `data-once` marks further places. */
const ONCE = '.el-message-box, .el-dialog__footer, [type=submit], [role=menuitem], [role=option], [data-once]'

/** What a click can be meant for; all else is the page. */
const AIM = 'button, a, [role^=menuitem], [role=option], .el-popper, [aria-modal=true]'

/**
 * One press acts once, in the place where it was made. A key held down presses no button again, and writes nothing into
 * a field that has got the focus since. Of a double click the first alone counts where it would cost money, and the second
 * is for nothing that has come under the pointer meanwhile: a dialog, or what lay below a menu.
 */
export function letPressesActOnce() {
  window.addEventListener('keydown', (event) => isHeldOn(event) && suppress(event), true)
  // Else the panel below a menu would count as touched, and have the hot keys.
  window.addEventListener(
    'pointerdown',
    (event) => isStrayPress(event) && event.stopImmediatePropagation(),
    true,
  )
  // Else the keyboard would go there, and not stay where the first press has sent it.
  window.addEventListener(
    'mousedown',
    (event) => (isStray(event) || isSecondPress(event)) && suppress(event),
    true,
  )
  window.addEventListener('click', (event) => isSecondClick(event) && suppress(event), true)
  window.addEventListener('dblclick', (event) => isStray(event) && suppress(event), true)
}

/** Where the key was pressed that is down now. */
let pressedIn: EventTarget | null = null

function isHeldOn({ code, key, repeat, isComposing, target }: KeyboardEvent): boolean {
  if (!repeat) pressedIn = target
  if (!repeat || isComposing) return false
  const writes = key.length === 1
  if (pressedIn !== target) return writes || ACTS.test(code)
  return ACTS.test(code) && !(writes ? isTextField(target) : (target as Element).matches?.(LINES))
}

/** What the first of several quick clicks was meant for; undefined until one is heard. */
let aim: Element | null | undefined = null
let pressed: PointerEvent | undefined

const aimOf = (target: EventTarget | null) => (target as Element).closest(AIM)
const isOffTarget = ({ target }: Event) => aim !== undefined && aimOf(target) !== aim
const isStray = (event: MouseEvent) => event.detail > 1 && isOffTarget(event)

const isSecondPress = ({ detail, target }: MouseEvent) =>
  detail > 1 && !!(target as Element).closest('button, [role=menuitem], [role=option]')?.closest(ONCE)

function isSecondClick(event: MouseEvent): boolean {
  const { detail, target } = event
  if (!detail) return false // it comes from a key
  if (detail > 1 && aim !== undefined) return isOffTarget(event) || !!(target as Element).closest(ONCE)
  aim = aimOf(target)
  return false
}

function isStrayPress(event: PointerEvent): boolean {
  const isAgain = !!pressed && isSoonAfter(event, pressed)
  pressed = event
  // A button that is off hears no click: who goes on until it works clicks it for the first time then.
  if (!isAgain && (event.target as Element).closest(':disabled')) aim = undefined
  return isAgain && isOffTarget(event)
}

/** No pointer that goes down tells the number of its click. */
const isSoonAfter = ({ timeStamp, clientX, clientY }: PointerEvent, before: PointerEvent) =>
  timeStamp - before.timeStamp < QUICK &&
  Math.hypot(clientX - before.clientX, clientY - before.clientY) < TREMBLE

export function suppress(event: Event) {
  event.preventDefault()
  event.stopImmediatePropagation()
}
