import { $bus } from '../session/bus'
import { $env } from '../environment/env'
import { isReached } from './isReached'
import { isTextField } from './keys'
import { isFigure } from './typedFigures'
import { findAnswer } from './answerHotKeys'
import type { ShortcutAction, ShortcutEntry } from '../settings/shortcutEntry'
import { shortcutKeyCodes } from '../settings/shortcutKeyCodes'

/** The bound actions by key combination. */
const bound = new Map<string, ShortcutAction>()

/** Binds every entry that has a key, in place of the table before. */
export function bindShortcuts(list: readonly ShortcutEntry[]) {
  if ($env.isQuelvar) return
  bound.clear()
  for (const entry of list) if ('val' in entry && entry.val) bound.set(entry.val, entry)
  document.addEventListener('keydown', handleKey)
}

/** The user's own table, else the default one. */
export const readShortcuts = () => $bus.getStorage('shortcutKeyList')

/** Binds the keys of whoever is the user, as he has them now. */
export function followShortcuts() {
  const bind = () => bindShortcuts(readShortcuts())
  bind()
  $bus.followStorage('shortcutKeyList', bind)
}

/** The user has given this key an action. */
export const isShortcut = (event: KeyboardEvent) => bound.has(combinationOf(event))

function handleKey(event: KeyboardEvent) {
  if (event.defaultPrevented) return // an open list or menu has used the key
  const combination = combinationOf(event)
  const entry = bound.get(combination)
  if (!entry || isTaken(combination, event.target)) return
  if (/^f\d{1,2}$/.test(combination)) event.preventDefault() // F5 would load the window anew
  const answer = findAnswer(entry.eventName)
  if (!answer || (/^(space|enter|(shift\+)?tab)$/.test(combination) && isReached(event))) return
  // The browser would scroll, save the page, or press the button that was clicked last once more.
  event.preventDefault()
  // A key held down goes on stepping a price, but places no second order.
  if (event.repeat && !(entry.params && 'direction' in entry.params)) return
  answer(entry.params as never)
}

/** "ctrl+alt+shift+b": the held modifiers in this order, then the name of the key. */
export function combinationOf({ code, ctrlKey, altKey, shiftKey, metaKey }: KeyboardEvent): string {
  if (metaKey) return '' // keys of the system, such as Command+C
  const held = [ctrlKey && 'ctrl', altKey && 'alt', shiftKey && 'shift', shortcutKeyCodes[code]]
  return held.filter(Boolean).join('+')
}

/** Whether a control needs this key itself: to write, or to let the user go on to the next control. */
function isTaken(combination: string, target: EventTarget | null): boolean {
  if (isTextField(target) && !isCommand(combination, target)) return true
  return combination === 'tab' && target instanceof Element && !!target.closest('[aria-modal=true]')
}

/**
 * What is typed into a text field is no order: only keys act there that write nothing. Up and Down have nothing to do in a
 * single line. While a code is typed, Insert must not add the stock of before to the watch list.
 */
const isCommand = (combination: string, field: EventTarget | null) =>
  /^(ctrl|alt|(shift\+)?f\d)/.test(combination) ||
  (field instanceof HTMLInputElement && /^(up|down)$/.test(combination)) ||
  (isFigure(field) && /^(insert|pageup|pagedown)$/.test(combination))
