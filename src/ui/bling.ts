import type { ObjectDirective } from 'vue'
import { addClass, removeClass } from '../core/theme/classNames'
import './bling.css'

const FLASH_TIME = 300
const RISE = 'js-bling-rise'
const FALL = 'js-bling-fall'

const units: Record<string, number> = {
  万亿: 1e12,
  萬億: 1e12,
  亿: 1e8,
  億: 1e8,
  万: 1e4,
  萬: 1e4,
  K: 1e3,
  M: 1e6,
  B: 1e9,
}
const NUMBER = new RegExp(`^\\s*([+-]?[\\d,]*\\.?\\d+)(${Object.keys(units).join('|')})?`)

/** The number that a text begins with: 1.20万 is more than 9,999. */
export function readNumber(text: string): number {
  const [, digits = '', unit = ''] = NUMBER.exec(text) ?? []
  return parseFloat(digits.replaceAll(',', '')) * (units[unit] ?? 1)
}

const onlyText = (nodes: NodeList) =>
  nodes.length === 1 && nodes[0]!.nodeType === Node.TEXT_NODE ? nodes[0]!.nodeValue : null

/** Old and new text of a change: Vue writes into a text node, or puts another in its place. */
const textsOf = ({
  type,
  oldValue,
  target,
  removedNodes,
  addedNodes,
}: MutationRecord): [string | null, string | null] =>
  type === 'characterData' ? [oldValue, target.nodeValue] : [onlyText(removedNodes), onlyText(addedNodes)]

const markedAbove = ({ target }: MutationRecord) =>
  (target instanceof Element ? target : target.parentElement)?.closest('[data-bling="1"]')

function flash(element: Element, change: number) {
  removeClass(element, `${RISE} ${FALL}`)
  if (change) addClass(element, change > 0 ? RISE : FALL)
  setTimeout(() => removeClass(element, `${RISE} ${FALL}`), FLASH_TIME)
}

const observer = new MutationObserver((records) => {
  for (const record of records) {
    const [before, after] = textsOf(record)
    const element = markedAbove(record)
    if (before === null || after === null || !element) continue
    const change = readNumber(after) - readNumber(before)
    // What was no number has only now arrived, and so has what follows it: no price has moved.
    if (Number.isNaN(change)) return
    flash(element, change)
  }
})

/** Numbers that change below this element flash the nearest element marked `data-bling="1"`. */
export function watchNumbers(element: Element) {
  observer.observe(element, {
    subtree: true,
    childList: true,
    characterData: true,
    characterDataOldValue: true,
  })
}

/** Flashes the element when a number in it rises or falls. */
export const vBling: ObjectDirective<HTMLElement> = {
  mounted(element) {
    element.dataset.bling = '1'
    watchNumbers(element)
  },
}
