import type { Directive } from 'vue'
import './strip.css'

/** A row of tabs that may be wider than its place: the wheel moves it, and it fades where there is more. */
export const vStrip: Directive<HTMLElement> = {
  created(element) {
    element.dataset.strip = ''
    element.addEventListener('wheel', (event) => {
      const before = element.scrollLeft
      element.scrollLeft += event.deltaY
      if (element.scrollLeft !== before) event.preventDefault() // the page around stays
    })
  },
}
