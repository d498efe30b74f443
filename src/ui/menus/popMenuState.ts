import { reactive, ref } from 'vue'

/** Gets the positions of the ticked entries, in the order of the ticks. */
type Callback = (ticked: number[]) => void

/** An entry of the list beside an item. */
interface PopMenuEntry {
  text: string
  /** "multi": a tick box, which keeps the menu open. Any other is a choice, which closes it. */
  type?: string
  /** This choice is the current one. */
  selected?: boolean
  callback?: Callback
}

export interface PopMenuItem {
  text: string
  color?: string
  children?: PopMenuEntry[]
  /** Called when the item is chosen, or when the menu closes with ticks among its entries. */
  callback?: Callback
}

export type PopMenuState = ReturnType<typeof createPopMenu>

/** What shows and what is ticked in a menu. It answers once, and is closed then. */
export function createPopMenu(list: PopMenuItem[]) {
  const isShown = ref(true)
  /** Position of the item in use, whose entries show. */
  const current = ref(-1)
  const ticks = reactive(list.map((): number[] => []))

  function answer(callback?: Callback, ticked = ticks[current.value] ?? []) {
    if (!isShown.value) return
    isShown.value = false
    callback?.([...ticked])
  }

  return {
    list,
    isShown,
    current,
    ticks,

    choose(position: number) {
      current.value = position
      const item = list[position]
      if (!item?.children) answer(item?.callback)
    },

    chooseEntry(position: number) {
      const entry = list[current.value]?.children?.[position]
      const ticked = ticks[current.value]
      if (entry?.type !== 'multi' || !ticked) return answer(entry?.callback)
      const index = ticked.indexOf(position)
      if (index < 0) ticked.push(position)
      else ticked.splice(index, 1)
    },

    /** On its way out of the menu the pointer may have crossed other items than the one with the ticks. */
    close() {
      const position = ticks.findIndex(({ length }) => length)
      answer(list[position]?.callback, ticks[position])
    },

    cancel: () => answer(),
  }
}
