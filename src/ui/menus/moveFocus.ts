/** Moves the focus among the children of the element that listens, round its ends. */
export function moveFocus(event: KeyboardEvent, previous: string, next: string) {
  if (event.key !== previous && event.key !== next) return
  const siblings = [...(event.currentTarget as Element).children] as HTMLElement[]
  const index = siblings.indexOf(document.activeElement as HTMLElement)
  siblings.at(event.key === next ? (index + 1) % siblings.length : Math.max(index, 0) - 1)!.focus()
  event.preventDefault()
  event.stopPropagation()
}
