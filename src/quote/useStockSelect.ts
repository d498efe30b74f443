import { useEventListener } from '@vueuse/core'
import { computed, nextTick, onScopeDispose, ref, watch, type Ref } from 'vue'
import { idOf, type StockName } from '../core/stockId'
import { $t } from '../core/texts'
import { debounce, type Paced } from '../core/timing'
import type { StockSearch, StockSearchItem } from '../net/searchStocks'
import { $message } from '../ui/toast'
import { choiceTexts, chosenStock, isSearched, newChoice, typedCode, type StockChoice } from './stockChoice'
import { useStockSearch } from './useStockSearch'

/**
 * In milliseconds: the quiet time before a text is searched; that in which nobody can have read what has come up; and
 * the pause by which somebody who types on in an even rhythm, his eyes elsewhere, shows that he has noticed.
 */
const PAUSE = 300
const GLANCE = 400
const HALT = 900

interface Field {
  query: () => Omit<StockSearch, 'q'>
  admits: (stock: StockSearchItem) => boolean
  /** Gives it the keyboard. */
  focus: () => void
  select: () => void
  /** After a choice the keyboard is for an order. */
  goesOn: () => boolean
  found: (stock: StockSearchItem) => void
}

/** How what is typed into a field becomes the choice of a stock, also when it is chosen before anything is found. */
export function useStockSelect(choice: Ref<StockChoice | undefined>, field: Field) {
  const stockSearch = useStockSearch(
    (q) => ({ q, ...field.query() }),
    (found) =>
      found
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
  /** His text stands here again since he was told that it leads to nothing. */
  const isReturned = ref(false)
  /** He has moved in the list. */
  const isMarked = ref(false)
  /** Rows that he has gone down in a list before it came: he knows it by heart. */
  let ahead = 0
  watch(
    text,
    () => {
      isReturned.value = isMarked.value = false
      ahead = 0
    },
    { flush: 'sync' },
  )
  /** He can have read the list. */
  const isSeen = ref(false)
  /** The keyboard has come back here, and what he types is for where he thinks that it is. */
  const isBack = ref(false)
  watch(
    () => text.value || (isBack.value && choice.value?.text) || '',
    (code) => (typedCode.value = code),
    { flush: 'sync' },
  )
  const look = debounce(() => (isSeen.value = true), GLANCE)
  const heed = debounce(() => (isBack.value = false), field.goesOn() ? HALT : GLANCE)
  watch(
    () => matches.value.map(idOf).join(),
    (list) => {
      marked.value = Math.max(matches.value.findIndex(isTyped), 0)
      isSeen.value = false
      if (list) look()
    },
    { flush: 'sync' },
  )

  /** Its very code was typed, as 00005.HK, or as customers in Hong Kong do it, without the zeros in front. */
  function isTyped({ market, symbol }: StockName) {
    const code = searched.value.trim().toUpperCase().replace(`.${market.toUpperCase()}`, '')
    return symbol.toUpperCase() === (market === 'hk' ? code.padStart(symbol.length, '0') : code)
  }
  /** Who has not seen the list yet can only mean the code that he has typed, unless two markets have it. */
  const canMean = (match: StockSearchItem) =>
    isSeen.value || (isTyped(match) && matches.value.filter(isTyped).length === 1)
  /**
   * Five digits are a whole code: only who turns to the list can mean one that begins with them. The first arrow does
   * that, and leaves the mark where it is.
   */
  const isWhole = () => {
    const match = matches.value[marked.value]
    return !isMarked.value && !!match && !isTyped(match) && /^\d{5}$/.test(searched.value.trim())
  }
  function meant() {
    const match = matches.value[marked.value]
    return match && canMean(match) && !isWhole() ? match : undefined
  }

  watch(
    isAnswered,
    () => {
      const match = matches.value[marked.value]
      if (match && !canMean(match)) mark(marked.value + ahead) // a code that he has typed in full is the one he means
    },
    { flush: 'post' },
  )
  function step(by: 1 | -1) {
    if (!isAnswered.value) return void (ahead += by)
    const { length } = matches.value
    if (!isWhole()) mark((marked.value + by + length) % length)
    isSeen.value = isMarked.value = true
  }

  /** He has typed or clicked since he has chosen. */
  let hasGoneOn = false
  useEventListener(window, ['keydown', 'pointerdown'], () => (hasGoneOn = true), true)

  function choose(match = isAnswered.value ? meant() : undefined) {
    const made = newChoice({ text: text.value })
    own = made.id
    hasGoneOn = false
    if (match) take(made, match)
    else {
      search()
      choice.value = made
    }
    text.value = ''
    if (match)
      search() // who types the same once more begins with a list of its own
    else typing()
  }
  function take(made: StockChoice, match: StockSearchItem) {
    const stock = chosenStock(match)
    choice.value = { ...made, stock }
    field.found(match)
    if (stock.isTradable === false && !hasGoneOn && field.goesOn()) callBack()
  }
  /** No order begins here. What he types on for one must not go to another stock. */
  function callBack() {
    isBack.value = true
    look()
    heed()
    field.focus()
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
  /** Only he can tell what he means: he has his text again, with the list, unless he has gone on meanwhile. */
  function refuse() {
    choice.value = { ...choice.value!, isMissing: true }
    $message(failure.value || $t(choiceTexts[matches.value.length ? 'unclear' : 'missing']))
    if (hasGoneOn) return
    typing.cancel()
    text.value = searched.value
    isReturned.value = true
    isSeen.value = false
    callBack()
    if (!matches.value.length) void nextTick(field.select) // the right code takes its place
  }

  /** The press by which he has chosen still leads the keyboard elsewhere. */
  const isCalledBack = () => isBack.value && !hasGoneOn

  function giveUp() {
    if (isAwaited.value) choice.value = { ...choice.value!, isMissing: true }
    isBack.value = false
    text.value = ''
    search()
  }

  return {
    ...stockSearch,
    isAwaited,
    isSeen,
    canMean,
    isBack,
    isReturned,
    isCalledBack,
    typing,
    heed,
    step,
    choose,
    giveUp,
  }
}
