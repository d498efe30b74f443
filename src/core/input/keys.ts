/** Keys that press a button, answer a question or close it. */
export const ACTS = /^(Enter|NumpadEnter|Space|Escape)$/

/** A field in which Enter writes, too. */
export const LINES = 'textarea, [contenteditable=true]'
const TEXT_FIELD = `${LINES}, input:not([type=checkbox], [type=radio], [type=button], [type=submit])`
export const isTextField = (target: EventTarget | null) =>
  target instanceof Element && target.matches(TEXT_FIELD)

/** The key writes or corrects something where the user is, or thinks he is. An input method makes it "Process". */
export const isWriting = ({ key, ctrlKey, altKey, metaKey }: KeyboardEvent) =>
  /^(\S|Backspace|Delete|Process)$/.test(key) && !(ctrlKey || altKey || metaKey)

/** What lies over the whole window: dialogs, questions, context menus, and the cover while a step is under way. */
const COVERS = '[aria-modal="true"], .pop-menu-mask, .el-loading-mask__kq'

/** What fades away. A question has keys until it is gone: whoever has pressed its key twice has meant nothing behind it. */
const LEAVING = '.dialog-fade-leave-active:has(.kq-dialog), .el-loading-fade-leave-active'
const isThere = (element: Element) => element.checkVisibility() && !element.closest(LEAVING)

const layerOf = (cover: Element) =>
  Number(cover.closest<HTMLElement>('[style*="z-index"]')?.style.zIndex ?? 0)

function topCover(): Element | undefined {
  const covers = [...document.querySelectorAll(COVERS)].filter(isThere)
  return covers.sort((one, other) => layerOf(one) - layerOf(other)).at(-1)
}

/**
 * The one rule for all keys: they are for what shows and lies on top. A screen behind a question does nothing by
 * them, and neither does a dialog over which another question has opened.
 */
export function hasKeys(place?: Node | null): boolean {
  const element = place instanceof Element ? place : place?.parentElement
  if (!element || !isThere(element)) return false
  const top = topCover()
  return !top || top.contains(element)
}

/** The key goes into a field, so it is no command to a list. */
const isTyping = ({ target }: KeyboardEvent) =>
  target instanceof Element && !!target.closest('input, select, textarea, [contenteditable]')

/** Hears the keys that are commands to `place`, wherever in the window they are pressed. Returns its end. */
export function onKeys(
  listener: (event: KeyboardEvent) => void,
  place: () => Node | null | undefined = () => document.body,
) {
  const hear = (event: KeyboardEvent) => {
    if (!event.defaultPrevented && !isTyping(event) && hasKeys(place())) listener(event)
  }
  window.addEventListener('keydown', hear)
  return () => window.removeEventListener('keydown', hear)
}

/** While an input method composes a word its keys are for that: Enter sends no form, and Escape closes no dialog. */
export function leaveWordsTheirKeys() {
  window.addEventListener('keydown', (event) => event.isComposing && event.stopPropagation(), true)
}

/**
 * A dialog loses the keyboard by a click beside it, and with a button that is off while its step is under way. Tab then
 * leads into the dialog, not behind it. Who types on a button of a question thinks that he is elsewhere, and his Enter is
 * no answer.
 */
export function keepKeysInDialogs() {
  window.addEventListener('keydown', (event) => {
    const { key, target } = event
    if (isWriting(event) && target instanceof HTMLButtonElement)
      target.closest('[aria-modal="true"]')?.querySelector<HTMLElement>('[tabindex="-1"]')?.focus()
    if (key !== 'Tab' || document.activeElement !== document.body) return
    const dialog = topCover()?.querySelector<HTMLElement>('[tabindex="-1"]')
    dialog?.focus()
    if (dialog && event.shiftKey) event.preventDefault() // before the dialog comes what lies behind it
  })
}
