import { followShortcuts } from './bindShortcuts'
import { keepKeysInDialogs, leaveWordsTheirKeys } from './keys'
import { letPressesActOnce } from './onePress'
import { letQuestionsBeRead } from './questions'
import { letFiguresBeTypedAnew } from './typedFigures'
import './comingUp.css'

export { answerHotKeys, giveHotKeys, type HotKeys } from './answerHotKeys'
export { combinationOf, isShortcut, readShortcuts } from './bindShortcuts'
export { isReached, reach } from './isReached'
export { hasKeys, onKeys } from './keys'
export { TREMBLE } from './onePress'
export { steadyRows } from './steadyRows'

/**
 * What a press of a key or of the mouse means: it is for what its user had before him.
 *
 * - While a question shows, keys do nothing behind it; while a word is composed, they are for that alone. (`keys`)
 * - A key that writes nothing here is a hot key, for the place that was touched last. (`bindShortcuts`, `answerHotKeys`)
 * - Where a list or a hot key wants Enter, a control that was only clicked has none: nobody means it again. (`isReached`)
 * - A key held down and a double click are one press: it buys once, and reaches nothing that has come since. (`onePress`)
 * - A question hears no answer until it can be read. Who has just asked for it by another press is heard at once, as he
 *   knows what it says, but not who has gone on typing. (`questions`)
 * - A row that has just taken the place of another hears no click: it was meant for that one. (`steadyRows`)
 * - After any other press a figure is typed anew: no quantity joins the one before. (`typedFigures`)
 */
export function listenToPresses() {
  followShortcuts()
  leaveWordsTheirKeys()
  keepKeysInDialogs()
  letPressesActOnce()
  letQuestionsBeRead()
  letFiguresBeTypedAnew()
}
