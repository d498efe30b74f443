import { showOver } from '../dialogs/showOver'
import PopMenu from './PopMenu.vue'
import { createPopMenu, type PopMenuItem, type PopMenuState } from './popMenuState'

export type { PopMenuItem }

interface Options {
  list: PopMenuItem[]
  /** Where on the page, as a pointer event tells it. */
  pageX: number
  pageY: number
}

let open: PopMenuState | undefined

/** Opens a menu over any screen, and closes the one before. */
export const showPopMenu = ({ list, ...place }: Options) => show(list, place)

/** A menu that comes unasked, beside what the pointer rests on, and goes with it. It leaves the keys alone. */
export const offerPopMenu = (list: PopMenuItem[], beside: Element) => show(list, { beside })

function show(list: PopMenuItem[], place: Partial<Options> | { beside: Element }) {
  closePopMenus()
  open = createPopMenu(list)
  const remove = showOver(PopMenu, { menu: open, ...place, onClosed: () => remove() })
}

function closePopMenus() {
  open?.close()
  open = undefined
}
