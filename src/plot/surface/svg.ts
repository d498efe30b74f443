import { at } from '../../core/at'

type Attributes = Record<string, string | number | null | undefined>
type Tag = keyof SVGElementTagNameMap

/** Touches only what differs: an attribute that is set again costs a new layout, even to the same value. */
export function setAttributes(element: Element, attributes: Attributes) {
  for (const [name, value] of Object.entries(attributes)) {
    if (value === null || value === undefined) element.removeAttribute(name)
    else if (element.getAttribute(name) !== String(value)) element.setAttribute(name, String(value))
  }
}

export function svgElement<K extends Tag>(name: K, attributes: Attributes = {}): SVGElementTagNameMap[K] {
  const element = document.createElementNS('http://www.w3.org/2000/svg', name)
  setAttributes(element, attributes)
  return element
}

export function setText(element: Element, text: string) {
  if (element.textContent !== text) element.textContent = text
}

/** The children of a group, made when it is drawn for the first time. */
export function parts<const K extends readonly Tag[]>(group: Element, ...names: K) {
  if (!group.firstChild) group.append(...names.map((name) => svgElement(name)))
  return [...group.children] as unknown as { [I in keyof K]: SVGElementTagNameMap[K[I]] }
}

/** As many children of one kind as there are things to show. */
export function matchChildren<K extends Tag>(group: Element, name: K, count: number) {
  while (group.childElementCount > count) group.lastElementChild!.remove()
  while (group.childElementCount < count) group.append(svgElement(name))
  return [...group.children] as unknown as SVGElementTagNameMap[K][]
}

/** Draws shapes as one path for all of a colour: an element for each would make scrolling slow. */
export function fillShapes(group: Element, shapes: readonly { d: string; fill: string }[]) {
  const paths = new Map<string, string>()
  for (const { d, fill } of shapes) paths.set(fill, (paths.get(fill) ?? '') + d)
  const elements = matchChildren(group, 'path', paths.size)
  ;[...paths].forEach(([fill, d], i) => setAttributes(at(elements, i), { d, fill }))
}

/** The middle of a pixel, on which a line is crisp. That of a line at the `end` is inside too. */
export const hairline = (pixel: number, end: number) => Math.min(Math.round(pixel), Math.floor(end) - 1) + 0.5

/** Whole pixels of the screen: at a zoom of 125 % lines of 1 px would be now one of them thick, now two. */
export const hairWidth = () => Math.max(1, Math.floor(devicePixelRatio)) / devicePixelRatio

/** Near enough to keep labels apart, without a layout to measure them. Chinese words take a full square. */
export function textWidth(text: string, fontSize: number): number {
  const squares = text.match(/[\u2e80-\uffff]/g)?.length ?? 0
  return fontSize * (0.56 * (text.length - squares) + squares)
}
