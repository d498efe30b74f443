/** The element to which an arrow key leads from the focused one: along the rows, or to the nearest above or below. */
export function findInRows(elements: HTMLElement[], { key }: KeyboardEvent): HTMLElement | undefined {
  const index = elements.indexOf(document.activeElement as HTMLElement)
  if (key === 'ArrowLeft') return elements[index - 1]
  if (key === 'ArrowRight') return elements[index + 1]
  const down = { ArrowUp: -1, ArrowDown: 1 }[key]
  if (!down || index < 0) return undefined

  const here = elements[index]!.getBoundingClientRect()
  const places = elements
    .map((element) => ({ element, place: element.getBoundingClientRect() }))
    .map(({ element, place }) => ({
      element,
      rows: (place.top - here.top) * down,
      aside: Math.abs(place.left - here.left),
    }))
    .filter(({ rows }) => rows > 0)
  return places.sort((a, b) => a.rows - b.rows || a.aside - b.aside)[0]?.element
}
