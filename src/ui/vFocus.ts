import type { Directive } from 'vue'

const focus = (element: HTMLElement) => (element.querySelector('input') ?? element).focus()

/** Gives a field the keyboard as soon as it appears, in a dialog that opens too; with a value, while that is true. */
export const vFocus: Directive<HTMLElement, boolean | undefined> = {
  mounted(element, { value = true }) {
    if (value) setTimeout(focus, 0, element) // the dialog takes the focus first
  },
  updated(element, { value, oldValue }) {
    if (value && !oldValue) setTimeout(focus, 0, element) // what it stands in may just be coming into view
  },
}
