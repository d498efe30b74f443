import { computed, onScopeDispose, ref } from 'vue'
import { $bus } from '../../core/bus'
import { debounce } from '../../core/timing'
import { searchStocks, type StockSearchItem } from '../../net/searchStocks'
import { useAnswer } from '../../net/useAnswer'
import { useOpenStock } from '../../quote'
import { getSearchCon, matchesOf } from './stockSearch'

/** The quiet time before a text is searched. */
const PAUSE = 1000

/**
 * What the search bar of the main window holds, and how it answers typing and keys. `leaveField` gives the keyboard
 * back to the screen.
 */
export function useSeachBar(leaveField: () => void) {
  const openStock = useOpenStock()

  const value = ref('')
  const visiable = ref(false)
  const activeTabIndex = ref(0)
  /** The text that is searched, or whose matches show. */
  const searchedText = ref('')
  const { answer, isLoading, failure, reload } = useAnswer(
    () => searchedText.value || undefined,
    (text) => searchStocks(getSearchCon(text, $bus.fucCfgData.function)),
  )
  const shownList = computed(() => matchesOf(activeTabIndex.value, answer.value?.list ?? []))
  /** Row of the shown list that the keyboard is on. */
  const activeIndex = ref(0)

  /** A text is searched once, and again only after a failure: the list must not change under a user who chooses. */
  function handleSearch() {
    const text = value.value
    if (!text) return
    typing.cancel()
    visiable.value = true
    if (text !== searchedText.value) {
      handleClick(0)
      searchedText.value = text
    } else if (!answer.value && !isLoading.value) void reload()
  }

  const typing = debounce(handleSearch, PAUSE)

  function handleClick(tab: number) {
    activeTabIndex.value = tab
    activeIndex.value = 0
  }

  function handleClose() {
    typing.cancel()
    visiable.value = false
    value.value = ''
    searchedText.value = ''
  }

  function getDetail(match: StockSearchItem) {
    handleClose()
    leaveField()
    openStock(match)
  }

  /** Opens the marked stock, unless the list is still to come, or answers another text than the one in the field. */
  function handleEnter() {
    const isAnswered = visiable.value && value.value === searchedText.value && answer.value
    if (value.value && !isAnswered) return handleSearch()
    if (!visiable.value) return
    value.value = ''
    const match = shownList.value[activeIndex.value]
    if (match) getDetail(match)
  }

  function move(step: 1 | -1) {
    const next = activeIndex.value + step
    if (visiable.value && next >= 0 && next < shownList.value.length) activeIndex.value = next
  }

  /** The keys of the field are for the field alone: none becomes a hot key, and F5 does not load the window anew. */
  function handleKeydown(event: KeyboardEvent) {
    event.stopPropagation()
    if (/^F\d/.test(event.key)) event.preventDefault()
    const act = {
      ArrowUp: () => move(-1),
      ArrowDown: () => move(1),
      Enter: handleEnter,
      Escape() {
        handleClose()
        leaveField()
      },
    }[event.key]
    if (!act) return
    event.preventDefault()
    act()
  }

  onScopeDispose(typing.cancel)

  return {
    value,
    visiable,
    activeTabIndex,
    shownList,
    activeIndex,
    isLoading,
    failure,
    debounceHandleChange: typing,
    handleSearch,
    handleClick,
    handleClose,
    getDetail,
    handleKeydown,
  }
}
