import { computed, onScopeDispose, ref, watch } from 'vue'
import { $bus } from '../../core/bus'
import { useOptionalStore } from '../../core/store/optional'
import type { SelfStockItem } from '../../core/store/selfStock'
import { debounce } from '../../core/timing'
import { hasDialog } from '../../ui/hasDialog'
import { isTyping } from '../../ui/isTyping'
import { idOf } from '../groups'

/** Until the stock that the user has come to becomes the current one of the window. */
const PAUSE = 300

interface Options {
  scrollToRow(index: number): void
  open(stock: SelfStockItem): void
}

/** The chosen row of a table: it stays with its stock, moves by the keyboard, and is the window's current stock. */
export function useSelection(rows: () => SelfStockItem[], { scrollToRow, open }: Options) {
  /** Until the user chooses, the first row counts, whichever stock stands there. */
  const chosen = ref('')
  /** Where the chosen stock stood: when it goes, the next one takes its place. */
  let place = 0

  const index = computed(() => {
    const found = rows().findIndex((stock) => idOf(stock) === chosen.value)
    return found < 0 ? Math.min(place, rows().length - 1) : found
  })
  const selected = computed({
    get: () => (index.value < 0 ? undefined : idOf(rows()[index.value])),
    set: (id) => (chosen.value = id ?? ''),
  })

  const tell = debounce((id: string) => {
    useOptionalStore().UPDATE_OPTIONAL_STOCKID(id)
    $bus.$emit('quote-list-select-stock', id)
  }, PAUSE)
  watch(index, (current) => (place = Math.max(current, 0)))
  watch(selected, (id) => id && tell(id), { immediate: true })

  function onKeydown(event: KeyboardEvent) {
    const step = { ArrowUp: -1, ArrowDown: 1 }[event.key]
    if (isTyping(event) || hasDialog()) return
    if (event.key === 'Enter' && index.value >= 0) open(rows()[index.value])
    const next = rows()[index.value + (step ?? 0)]
    if (!step) return
    event.preventDefault()
    if (!next) return
    selected.value = idOf(next)
    scrollToRow(index.value)
  }
  window.addEventListener('keydown', onKeydown)
  onScopeDispose(() => {
    window.removeEventListener('keydown', onKeydown)
    tell.cancel()
  })

  return {
    selected,
    selectFirst() {
      place = 0
      chosen.value = ''
    },
  }
}
