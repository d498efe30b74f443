import { hasKeys } from './keys'
import type { ShortcutEvents } from '../settings/shortcutEntry'

/** What a screen does by hot keys. */
export type HotKeys = { [E in keyof ShortcutEvents]?: (params: ShortcutEvents[E]) => unknown }

interface Answer {
  hotKeys: HotKeys
  /** Without one it has no keys now. */
  place(): Node | null | undefined
}

const answers: Answer[] = []

/** Answers hot keys for the screen or dialog in which `place` stands. Returns its end. */
export function answerHotKeys(hotKeys: HotKeys, place: Answer['place']) {
  const answer = { hotKeys, place }
  answers.push(answer)
  return () => void answers.splice(answers.indexOf(answer), 1)
}

/** What the user has touched, in this order. */
const touches = new WeakMap<Node, number>()
let newestTouch = 0

/** The user has touched a panel, list or chart: whatever stands there, now or later, has the hot keys. */
export const giveHotKeys = (place: Node) => void touches.set(place, ++newestTouch)

function touchOf({ place }: Answer): number {
  let newest = 0
  for (let node = place() ?? null; node; node = node.parentNode)
    newest = Math.max(newest, touches.get(node) ?? 0)
  return newest
}

/** They cost money, and are for the ticket or list that the user touched last wherever that lies now. */
const ORDER_KEYS: (keyof ShortcutEvents)[] = ['SHORTCUT_TRADE_ACTION', 'SHORTCUT_ORDER_ACTION']

const elementOf = ({ place }: Answer) => {
  const node = place()
  return node instanceof Element ? node : node?.parentElement
}

/** Its middle is not scrolled out of sight. Another panel may cover it. */
function isInView(answer: Answer): boolean {
  const element = elementOf(answer)
  if (!element) return false
  const { left, top, width, height } = element.getBoundingClientRect()
  return document.elementsFromPoint(left + width / 2, top + height / 2).includes(element)
}

/**
 * A hot key has one answer. Of the screens and dialogs that have the keys, it is that which the user touched last;
 * until he has touched any, that which came last. Of several charts on a page that scrolls, those in view go before
 * the others. What is inert keeps its keys, and does nothing by them: no other ticket must order in its place.
 */
export function findAnswer<E extends keyof ShortcutEvents>(name: E): HotKeys[E] {
  const able = answers.filter(({ hotKeys, place }) => hotKeys[name] && hasKeys(place()))
  const inView = able.length > 1 && !ORDER_KEYS.includes(name) ? able.filter(isInView) : []
  const ordered = (inView.length ? inView : able).sort((one, other) => touchOf(one) - touchOf(other))
  const answer = ordered.at(-1)
  return answer && elementOf(answer)?.closest('[inert]') ? () => {} : answer?.hotKeys[name]
}
