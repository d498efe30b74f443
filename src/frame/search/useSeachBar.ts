import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import { $bus } from '../../core/bus'
import { debounce } from '../../core/timing'
import { failureText } from '../../net/httpClient'
import { searchStocks, type StockSearchItem } from '../../net/searchStocks'
import { useOpenStock } from '../../quote'
import { getSearchCon, matchesOf } from './stockSearch'

/** The quiet time before a text is searched. */
const PAUSE = 1000

/** What the search bar of the main window holds, and how it answers typing and keys. */
export function useSeachBar() {
  const openStock = useOpenStock()

  const value = ref('')
  const visiable = ref(false)
  const activeTabIndex = ref(0)
  const matches = shallowRef<StockSearchItem[]>([])
  const shownList = computed(() => matchesOf(activeTabIndex.value, matches.value))
  /** Row of the shown list that the keyboard is on; -1: none. */
  const activeIndex = ref(-1)

  /** The text whose matches are shown. */
  let searchedText = ''
  let newestQuery: symbol

  async function handleSearch() {
    const text = value.value
    if (!text) return
    typing.cancel()
    handleFocus.cancel()
    if (text !== searchedText) handleClick(0)
    visiable.value = true
    const query = (newestQuery = Symbol())
    try {
      const { list } = await searchStocks(getSearchCon(text, $bus.fucCfgData.function))
      if (query !== newestQuery) return
      matches.value = list ?? []
      searchedText = text
      activeIndex.value = 0
    } catch (error) {
      console.log('searchStock==>', failureText(error))
    }
  }

  const typing = debounce(() => {
    handleClick(0)
    void handleSearch()
  }, PAUSE)
  const handleFocus = debounce(handleSearch, PAUSE)

  function handleClick(tab: number) {
    activeTabIndex.value = tab
    activeIndex.value = 0
  }

  function hide() {
    typing.cancel()
    handleFocus.cancel()
    visiable.value = false
  }

  function handleClose() {
    hide()
    value.value = ''
  }

  function getDetail(match: StockSearchItem) {
    hide()
    openStock(match)
  }

  /** Opens the marked stock, unless the list still answers another text than the one in the field. */
  function handleEnter() {
    if (value.value && (!visiable.value || value.value !== searchedText)) return void handleSearch()
    if (!visiable.value) return
    value.value = ''
    const match = shownList.value[activeIndex.value]
    if (match) getDetail(match)
  }

  function move(step: 1 | -1) {
    const next = activeIndex.value + step
    if (visiable.value && next >= 0 && next < shownList.value.length) activeIndex.value = next
  }

  /** The keys of the field are for the field alone: none becomes a hot key. */
  function handleKeydown(event: KeyboardEvent) {
    event.stopPropagation()
    if (event.isComposing) return
    const act = {
      ArrowUp: () => move(-1),
      ArrowDown: () => move(1),
      Enter: handleEnter,
      Escape: handleClose,
    }[event.key]
    if (!act) return
    event.preventDefault()
    act()
  }

  onScopeDispose(hide)

  return {
    value,
    visiable,
    activeTabIndex,
    shownList,
    activeIndex,
    debounceHandleChange: typing,
    handleSearch,
    handleFocus,
    handleBlur: () => (activeIndex.value = -1),
    handleClick,
    handleClose,
    getDetail,
    handleKeydown,
  }
}
