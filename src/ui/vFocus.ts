import type { Directive } from 'vue'

/** Gives a field the keyboard as soon as it appears, in a dialog that opens too. */
export const vFocus: Directive<HTMLElement> = {
  mounted(element) {
    const field = element.querySelector('input') ?? element
    setTimeout(() => field.focus()) // the dialog takes the focus first
  },
}
