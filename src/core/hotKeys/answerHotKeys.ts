import { hasKeys } from '../keys'
import type { ShortcutEvents } from './shortcutEntry'

/** What a screen does by hot keys. */
export type HotKeys = { [E in keyof ShortcutEvents]?: (params: ShortcutEvents[E]) => unknown }

interface Answer {
  hotKeys: HotKeys
  place(): Node | null | undefined
}

const answers: Answer[] = []

/** Answers hot keys for the screen or dialog in which `place` stands. Returns its end. */
export function answerHotKeys(hotKeys: HotKeys, place: Answer['place']) {
  const answer = { hotKeys, place }
  answers.push(answer)
  return () => void answers.splice(answers.indexOf(answer), 1)
}

/** A hot key has one answer: that of the screen or dialog that came last, of those that have the keys. */
export const findAnswer = <E extends keyof ShortcutEvents>(name: E): HotKeys[E] =>
  answers.findLast(({ hotKeys, place }) => hotKeys[name] && hasKeys(place()))?.hotKeys[name]
