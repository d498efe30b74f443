import { showOver } from '../showOver'
import PopMenu from './PopMenu.vue'
import { createPopMenu, type PopMenuItem, type PopMenuState } from './popMenuState'

export type { PopMenuItem }

interface Options {
  list: PopMenuItem[]
  /** Where on the page, as a pointer event tells it. */
  pageX: number
  pageY: number
  /** The click that closes the menu reaches nothing else. One without it comes unasked, and leaves the keys alone. */
  mask?: boolean
}

let open: PopMenuState | undefined

/** Opens a menu over any screen, and closes the one before. */
export function showPopMenu({ list, mask = true, ...place }: Options) {
  closePopMenus()
  open = createPopMenu(list)
  const remove = showOver(PopMenu, { menu: open, mask, ...place, onClosed: () => remove() })
}

function closePopMenus() {
  open?.close()
  open = undefined
}
