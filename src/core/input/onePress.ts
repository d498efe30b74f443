import { QUICK } from '../timing'
import { ACTS, isTextField, LINES } from './keys'

/** In pixels: a hand that clicks moves the pointer by less, though not as far as the next row. */
export const TREMBLE = 10

/** Where a click costs money, answers a question or takes a choice. `data-once` marks further places. */
const ONCE = '.el-message-box, .el-dialog__footer, [type=submit], [role=menuitem], [role=option], [data-once]'

/** What a click can be meant for; all else is the page. */
const AIM = 'button, a, label, [role^=menuitem], [role=option], .el-popper, [aria-modal=true]'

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
  // Without its press, too, the keyboard stays where the first click has sent it.
  for (const type of ['mousedown', 'click', 'dblclick'] as const)
    window.addEventListener(type, (event) => isSurplus(event) && suppress(event), true)
  window.addEventListener('click', ({ detail, target }) => detail && (aim = aimOf(target)), true)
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

/** What the first of several quick clicks was meant for; null: the page; undefined: a button that was off. */
let aim: Element | null | undefined = null
let pressed = { timeStamp: -Infinity, clientX: 0, clientY: 0 }

const aimOf = (target: EventTarget | null) => (target as Element).closest(AIM)
const isOffTarget = ({ target }: Event) => aim !== undefined && aimOf(target) !== aim

const isSurplus = (event: MouseEvent) => event.detail > 1 && (isOffTarget(event) || !!aim?.closest(ONCE))

function isStrayPress(event: PointerEvent): boolean {
  const { timeStamp, clientX, clientY } = event
  // No pointer that goes down tells the number of its click.
  const isAgain =
    timeStamp - pressed.timeStamp < QUICK &&
    Math.hypot(clientX - pressed.clientX, clientY - pressed.clientY) < TREMBLE
  pressed = event
  // A button that is off hears no click: who goes on until it works clicks it for the first time then.
  if (!isAgain && (event.target as Element).closest(':disabled')) aim = undefined
  return isAgain && isOffTarget(event)
}

export function suppress(event: Event) {
  event.preventDefault()
  event.stopImmediatePropagation()
}
