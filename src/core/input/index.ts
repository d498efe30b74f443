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
export { steadyRows } from './steadyRows'

/** What a press of a key or of the mouse means in this window. */
export function listenToPresses() {
  followShortcuts()
  leaveWordsTheirKeys()
  keepKeysInDialogs()
  letPressesActOnce()
  letQuestionsBeRead()
  letFiguresBeTypedAnew()
}
