const namesIn = (text: string) => text.split(/\s+/).filter(Boolean)

/** Marks an element that no template renders, such as the document's root. */
export function addClass(element: Element, name: string) {
  element.classList.add(...namesIn(name))
}

export function removeClass(element: Element, name: string) {
  element.classList.remove(...namesIn(name))
}
