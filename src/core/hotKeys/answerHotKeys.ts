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

/** Its middle is neither covered nor scrolled out of sight. */
function isInView({ place }: Answer): boolean {
  const node = place()
  const element = node instanceof Element ? node : node?.parentElement
  if (!element) return false
  const { left, top, width, height } = element.getBoundingClientRect()
  return element.contains(document.elementFromPoint(left + width / 2, top + height / 2))
}

/**
 * A hot key has one answer: that of the screen or dialog that came last, of those that have the keys. Of several
 * charts on a page that scrolls, those in view go before the others.
 */
export function findAnswer<E extends keyof ShortcutEvents>(name: E): HotKeys[E] {
  const able = answers.filter(({ hotKeys, place }) => hotKeys[name] && hasKeys(place()))
  const answer = able.length > 1 ? able.findLast(isInView) : undefined
  return (answer ?? able.at(-1))?.hotKeys[name]
}
