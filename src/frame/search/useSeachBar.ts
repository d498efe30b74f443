import { onScopeDispose, ref } from 'vue'
import { $bus } from '../../core/session/bus'
import { debounce } from '../../core/timing'
import type { StockSearchItem } from '../../net/calls/searchStocks'
import { useOpenStock, useStockSearch } from '../../quote'
import { getSearchCon, matchesOf } from './stockSearch'

/** The quiet time before a text is searched. */
const PAUSE = 1000

/**
 * What the search bar of the main window holds, and how it answers typing and keys. `leaveField` gives the keyboard
 * back to the screen.
 */
export function useSeachBar(leaveField: () => void) {
  const openStock = useOpenStock()

  const visiable = ref(false)
  const activeTabIndex = ref(0)
  const stockSearch = useStockSearch(
    (q) => getSearchCon(q, $bus.fucCfgData.function),
    (found) => matchesOf(activeTabIndex.value, found),
  )
  const { text, searched, matches, marked, isAnswered, search, mark, press } = stockSearch

  function handleSearch() {
    if (!text.value) return
    typing.cancel()
    visiable.value = true
    if (text.value !== searched.value) handleClick(0)
    search()
  }

  const typing = debounce(handleSearch, PAUSE)

  function handleClick(tab: number) {
    activeTabIndex.value = tab
    marked.value = 0
  }

  function handleClose() {
    typing.cancel()
    visiable.value = false
    text.value = ''
    search()
  }

  function getDetail(match: StockSearchItem) {
    handleClose()
    leaveField()
    openStock(match)
  }

  /** Opens the marked stock, unless the list is still to come, or answers another text than the one in the field. */
  function handleEnter() {
    if (text.value && !(visiable.value && isAnswered.value)) return handleSearch()
    if (!visiable.value) return
    text.value = ''
    const match = matches.value[marked.value]
    if (match) getDetail(match)
  }

  /** The keys of the field are for the field alone: none becomes a hot key, and F5 does not load the window anew. */
  function handleKeydown(event: KeyboardEvent) {
    event.stopPropagation()
    if (/^F\d/.test(event.key)) event.preventDefault()
    press(event, {
      ArrowUp: () => visiable.value && mark(marked.value - 1),
      ArrowDown: () => visiable.value && mark(marked.value + 1),
      Enter: handleEnter,
      Escape() {
        handleClose()
        leaveField()
      },
    })
  }

  onScopeDispose(typing.cancel)

  return {
    ...stockSearch,
    visiable,
    activeTabIndex,
    typing,
    handleSearch,
    handleClick,
    handleClose,
    getDetail,
    handleKeydown,
  }
}
