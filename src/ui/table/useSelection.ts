import { computed, ref, watch } from 'vue'
import { isReached } from '../../core/input'
import { useOptionalStore } from '../../core/session/optional'
import { useKeys } from '../useKeys'
import { useNoStock } from '../useNoStock'

interface Options<Row> {
  /** Market and symbol. */
  idOf(row: Row): string
  scrollToRow(index: number): void
  /** So many rows are in view. */
  pageSize(): number
  open(row: Row): void
  /** A key has led to this row, maybe from itself. */
  reach?(id: string): void
  /** The order changes by itself: no other stock may take the place of the user's. */
  isRanked?: boolean
  /** The row that is lit at first: that with which the user left the list. He has not chosen it anew. */
  lit?: string
  /** Off: the window keeps its current stock. */
  canChangeStore?: () => boolean
  /** The screen is about another stock: it stays the current one until the user chooses one of these. */
  isBeside?: () => boolean
  /** Off: the keys belong to another table of the screen. */
  surportKeydownEvent?: () => boolean
}

/**
 * The chosen row of a table of stocks: it stays with its stock, moves by the keyboard, and is the window's current
 * stock at once, as the next key pressed may trade or remove that. Rows that are not loaded yet are undefined.
 */
export function useSelection<Row>(
  rows: () => readonly (Row | undefined)[],
  {
    idOf,
    scrollToRow,
    pageSize,
    open,
    reach,
    isRanked = false,
    lit = isRanked ? '' : useOptionalStore().stockId,
    canChangeStore = () => true,
    isBeside = () => false,
    surportKeydownEvent = () => true,
  }: Options<Row>,
) {
  /**
   * Always a stock: another one that comes to stand in its place must not be traded or removed for it. Who comes
   * back from a stock of the list goes on from it; a ranking has moved on meanwhile, and begins at its top.
   * Undefined: a key has led to `place`, whose stock is still to be loaded.
   */
  const chosen = ref<string | undefined>(lit)
  /** Where the chosen stock stood: when it goes, the next one takes its place, or the keys go on from there. */
  const place = ref(0)

  const index = computed(() => {
    const found = rows().findIndex((row) => row && idOf(row) === chosen.value)
    if (found >= 0) return found
    return isRanked && chosen.value ? -1 : Math.min(place.value, rows().length - 1)
  })
  const selected = computed({
    get() {
      const row = rows()[index.value]
      return row && idOf(row)
    },
    set(id = '') {
      chosen.value = id
      if (id && isBeside()) makeCurrent(id)
    },
  })

  function makeCurrent(id: string) {
    if (canChangeStore()) useOptionalStore().UPDATE_OPTIONAL_STOCKID(id)
  }
  useNoStock(() => !rows().length && canChangeStore() && !isBeside())
  watch(index, (current) => {
    if (current >= 0) place.value = current
  })
  watch(
    selected,
    (id) => {
      if (!id) return
      const isUsersChoice = chosen.value === undefined
      chosen.value = id
      if (isUsersChoice || !isBeside()) makeCurrent(id)
    },
    { immediate: true },
  )

  /** Where a key leads from a row. */
  function placeAfter(key: string, from: number): number | undefined {
    const last = rows().length - 1
    const places: Record<string, number> = {
      ArrowUp: from - 1,
      ArrowDown: from + 1,
      PageUp: from - pageSize(),
      PageDown: from + pageSize(),
      Home: 0,
      End: last,
    }
    const wanted = places[key]
    return wanted === undefined || last < 0 ? undefined : Math.max(0, Math.min(wanted, last))
  }

  useKeys((event) => {
    if (!surportKeydownEvent()) return
    const row = rows()[index.value]
    if (event.key === 'Enter' && row && !isReached(event)) {
      event.preventDefault() // else the browser presses the button that was clicked last
      open(row)
    }
    const next = placeAfter(event.key, index.value < 0 ? place.value : index.value)
    if (next === undefined) return
    event.preventDefault()
    // Enter and Space now mean the row, no longer the control to which the user had gone by keyboard before.
    ;(document.activeElement as HTMLElement | null)?.blur()
    const chosenRow = rows()[next]
    if (chosenRow) {
      selected.value = idOf(chosenRow)
      reach?.(idOf(chosenRow))
    } else {
      place.value = next
      chosen.value = undefined
    }
    scrollToRow(next) // a row that is not loaded yet comes when it is in view
  })

  return {
    selected,
    showSelected: () => scrollToRow(index.value),
    selectFirst() {
      place.value = 0
      chosen.value = ''
    },
  }
}
