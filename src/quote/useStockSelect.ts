import { computed, nextTick, onScopeDispose, ref, watch, type Ref } from 'vue'
import { idOf, type StockName } from '../core/session/stockId'
import { $t } from '../core/texts/texts'
import { debounce, GLANCE, type Paced } from '../core/timing'
import type { StockSearch, StockSearchItem } from '../net/calls/searchStocks'
import { $message } from '../ui/dialogs/toast'
import { choiceTexts, chosenStock, isSearched, newChoice, typedCode, type StockChoice } from './stockChoice'
import { useStockSearch } from './useStockSearch'

/** In milliseconds: the quiet time before a text is searched. */
const PAUSE = 300

interface Field {
  query: () => Omit<StockSearch, 'q'>
  admits: (stock: StockSearchItem) => boolean
  found: (stock: StockSearchItem) => void
}

/**
 * How what is typed into a field becomes the choice of a stock. In the order of time:
 *
 * - The user types. After a pause the text is searched, and a moment after its list has come he can have read that
 *   (`isSeen`).
 * - He chooses, at any time. If it is clear which stock he means, that is taken at once. Else the field is free for the
 *   next text while his choice is awaited (`isAwaited`).
 * - What is found for it is taken, unless he has chosen anew since. If there is none, he has his text back (`recall`).
 */
export function useStockSelect(
  choice: Ref<StockChoice | undefined>,
  input: Readonly<Ref<HTMLInputElement | null>>,
  field: Field,
) {
  const stockSearch = useStockSearch(
    (q) => ({ q, ...field.query() }),
    (found) =>
      found
        .filter(({ symbol }) => symbol)
        .map((stock) => ({ ...stock, market: stock.market && stock.market !== 'none' ? stock.market : 'hk' }))
        .filter(field.admits),
  )
  const { text, searched, matches, marked, isAnswered, isLoading, failure, search, mark } = stockSearch

  /** The last choice that was made here. */
  let own: number | undefined
  const isAwaited = computed(() => isSearched(choice.value) && choice.value!.id === own)
  /** What is typed next is searched once the choice before has its stock. */
  const typing: Paced<unknown, []> = debounce(() => (isAwaited.value ? typing() : search()), PAUSE)
  onScopeDispose(typing.cancel)
  /** The text that stands here: `marked` once the user has moved in its list, `recalled` if it led to nothing before. */
  let state: 'typed' | 'marked' | 'recalled' = 'typed'
  /** Rows that the user has gone down in a list before it came: he knows it by heart. */
  let ahead = 0
  watch(
    text,
    (typed) => {
      typedCode.value = typed
      state = 'typed'
      ahead = 0
    },
    { flush: 'sync' },
  )
  /** The user can have read the list. */
  const isSeen = ref(false)
  const look = debounce(() => (isSeen.value = true), GLANCE)
  watch(
    () => matches.value.map(idOf).join(),
    (list) => {
      marked.value = Math.max(matches.value.findIndex(isTyped), 0)
      isSeen.value = false
      if (list) look()
    },
    { flush: 'sync' },
  )

  const code = computed(() => searched.value.normalize('NFKC').trim().toUpperCase())
  /** Its very code, also as 00005.HK, or as customers in Hong Kong type it, without the zeros in front. */
  function isCode({ market, symbol }: StockName) {
    const bare = code.value.replace(`.${market.toUpperCase()}`, '')
    return symbol.toUpperCase() === (market === 'hk' ? bare.padStart(symbol.length, '0') : bare)
  }
  /** A name in full is as good, unless it is the code of another stock. */
  const isTyped = (match: StockSearchItem) =>
    isCode(match) || (match.name?.toUpperCase() === code.value && !matches.value.some(isCode))
  /** Before the user has seen the list he can only mean the code that he has typed, unless two markets have it. */
  const canMean = (match: StockSearchItem) =>
    isSeen.value || (isTyped(match) && matches.value.filter(isTyped).length === 1)
  function meant() {
    const match = matches.value[marked.value]
    if (!match || !canMean(match)) return
    // Five digits are a whole code: one that begins with them is meant only once the user has moved in the list.
    const isOther = state === 'typed' && !isTyped(match) && /^\d{5}$/.test(code.value)
    return isOther ? undefined : match
  }

  watch(
    isAnswered,
    () => {
      const match = matches.value[marked.value]
      if (match && !canMean(match)) mark(marked.value + ahead) // a code typed in full is meant itself
    },
    { flush: 'post' },
  )
  function step(by: 1 | -1) {
    if (!isAnswered.value) return void (ahead += by)
    const { length } = matches.value
    mark((marked.value + by + length) % length)
    isSeen.value = true
    state = 'marked'
  }

  function choose(match = isAnswered.value ? meant() : undefined) {
    const made = newChoice({ text: text.value })
    own = made.id
    if (!match) search()
    text.value = ''
    if (match) {
      search() // the same text once more begins with a list of its own
      take(made, match)
    } else {
      typing()
      choice.value = made
    }
  }
  function take(made: StockChoice, match: StockSearchItem) {
    choice.value = { ...made, stock: chosenStock(match) }
    field.found(match)
  }
  watch(
    () => isAwaited.value && !isLoading.value,
    (isOver) => {
      if (!isOver) return
      const match = meant()
      if (match) take(choice.value!, match)
      else refuse()
    },
  )
  /** The keyboard stays where it has gone on: what is typed there for an order must not become another stock. */
  function refuse() {
    const refused = { ...choice.value!, isMissing: true }
    choice.value = refused
    $message(failure.value || $t(choiceTexts[matches.value.length ? 'unclear' : 'missing']))
    if (document.activeElement === input.value) recall(refused)
  }
  /** After a text that led to nothing the user finds it here again, marked for a better one. */
  function recall({ id, isMissing, text: refused = '' } = choice.value ?? { id: 0 }) {
    if (text.value || !isMissing || id !== own) return
    text.value = refused
    own = undefined
    state = 'recalled'
    isSeen.value = false
    look()
    typing.cancel()
    search()
    void nextTick(() => input.value?.select())
  }
  function giveUp() {
    if (isAwaited.value) choice.value = { ...choice.value!, isMissing: true }
    own = undefined
    text.value = ''
    search()
  }

  return {
    ...stockSearch,
    isAwaited,
    isSeen,
    canMean,
    isRecalled: () => state === 'recalled',
    meant,
    recall,
    typing,
    step,
    choose,
    giveUp,
  }
}
