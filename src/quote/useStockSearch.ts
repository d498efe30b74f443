import { computed, ref } from 'vue'
import { searchStocks, type StockSearch, type StockSearchItem } from '../net/calls/searchStocks'
import { useAnswer } from '../net/asking/useAnswer'

/** What a field that finds stocks holds: the text, its matches, of which `offer` makes the list, and the marked one. */
export function useStockSearch(
  query: (q: string) => StockSearch,
  offer: (found: StockSearchItem[]) => StockSearchItem[],
) {
  const text = ref('')
  /** The text that is searched, or whose matches show. */
  const searched = ref('')
  const { answer, isLoading, failure, reload } = useAnswer(
    () => (searched.value ? query(searched.value.normalize('NFKC')) : undefined),
    (asked) => searchStocks(asked),
  )
  const matches = computed(() => offer(answer.value?.list ?? []))
  /** Row of the list that the keyboard is on. */
  const marked = ref(0)
  /** The list is that of the text. */
  const isAnswered = computed(() => !!answer.value && text.value === searched.value)

  /** A text is searched again only where nothing was found: the list must not change under a user who chooses. */
  function search() {
    if (text.value !== searched.value) {
      marked.value = 0
      searched.value = text.value
    } else if (text.value && !answer.value?.list?.length && !isLoading.value) void reload()
  }

  function mark(row: number) {
    if (matches.value[row]) marked.value = row
  }

  /** Does what a key stands for here. */
  function press(event: KeyboardEvent, acts: Record<string, () => void>) {
    const act = acts[event.key]
    if (!act) return
    event.preventDefault()
    act()
  }

  return { text, searched, matches, marked, isAnswered, isLoading, failure, search, mark, press }
}
