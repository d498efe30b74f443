import { onScopeDispose, ref, shallowRef } from 'vue'
import { debounce, throttle } from '../core/timing'
import { useNextRound } from '../net/asking/useNextRound'
import { idOf, type ListRow } from './listRow'

/** Which part of a list is wanted, and how the whole is sorted. */
interface RowsQuery {
  from: number
  count: number
  sorttype: number
  session: number
  /** 1 from the largest, 0 from the smallest. */
  sortdirection: 0 | 1
}

export interface RowsAnswer<Row> {
  rows: Row[]
  from: number
  /** Length of the whole list. */
  total: number
  isDelayed: boolean
}

export type AskRows<Row> = (query: RowsQuery) => Promise<RowsAnswer<Row>>

/** More than any market has: a total beyond it is an error, and would take all memory. */
const MOST_ROWS = 100_000
/** From one answer to the next question. */
const PAUSE = 3000
/** While the user scrolls, the rows in view are asked for this often … */
const SCROLL_PAUSE = 200
/** … unless more than so many pass at a time, which nobody reads: then once the list has come to rest. */
const MOST_READ = 5
const REST = 50
/** Asked for until it is known how many rows are in view. */
const FIRST_ROWS = 41
/** Loaded beyond each end of the view, for those who scroll slowly … */
const SPARE_ROWS = 20
/** … and loaded anew when so few of them are left. */
const NEAR = 10

/**
 * The rows of a long list as the server sorts it: those in view are asked for again and again, the others stay
 * undefined until the user comes to them.
 */
export function usePolledRows<Row extends ListRow>(
  ask: (part: Pick<RowsQuery, 'from' | 'count'>) => Promise<RowsAnswer<Row>>,
  { onNewList }: { onNewList(): void },
) {
  const rows = shallowRef<(Row | undefined)[]>([])
  const isLoading = ref(true)
  const isDelayed = ref(false)

  let wanted = { from: 0, to: FIRST_ROWS }
  /** What was last asked for. */
  let covered = wanted
  /** The first row in view. */
  let seen = 0
  /** The rows held belong to the list or the order before. */
  const isOutdated = ref(true)

  /** Questions are numbered; an answer counts while no later one has come, and no other list is wanted. */
  let asked = 0
  let settled = 0

  const planNext = useNextRound(load)

  async function load() {
    planNext()
    const turn = ++asked
    covered = wanted
    isLoading.value = true
    let answer: RowsAnswer<Row> | undefined
    try {
      answer = await ask({ from: wanted.from, count: wanted.to - wanted.from })
    } catch (error) {
      console.warn('quote list', error)
    }
    if (turn <= settled) return
    settled = turn

    const isBeginning = isOutdated.value
    isLoading.value = isBeginning && !answer // it is asked for again
    if (answer) take(answer)
    // A list that begins without rows has none until the user wants another.
    if (!answer || answer.total || !isBeginning) planNext(PAUSE)
  }

  function take(answer: RowsAnswer<Row>) {
    const held = isOutdated.value ? [] : rows.value
    const news = new Set(answer.rows.map(idOf))
    rows.value = Array.from({ length: Math.min(answer.total, MOST_ROWS) }, (_, place) => {
      const row = answer.rows[place - answer.from] ?? held[place]
      // What has moved in the ranking is no longer where it was.
      return row && row === held[place] && news.has(idOf(row)) ? undefined : row
    })
    isDelayed.value = answer.isDelayed
    if (isOutdated.value) onNewList()
    isOutdated.value = false
  }

  const loadSoon = throttle(load, SCROLL_PAUSE)
  const loadAtRest = debounce(load, REST)
  function stopLoading() {
    loadSoon.cancel()
    loadAtRest.cancel()
  }
  onScopeDispose(() => {
    settled = Infinity
    stopLoading()
  })

  return {
    rows,
    isLoading,
    isOutdated,
    isDelayed,

    /** Another list is wanted, or another order of this one: until it is there, that one may stay in view. */
    restart({ keepsRows = false } = {}) {
      settled = asked
      isOutdated.value = true
      wanted = { from: 0, to: wanted.to - wanted.from }
      if (!keepsRows) rows.value = []
      stopLoading()
      void load()
    },

    /** The rows from `start` to before `end` are in view. */
    see(start: number, end: number) {
      const isPassing = Math.abs(start - seen) > MOST_READ
      seen = start
      const widened = (spare: number) => ({ from: Math.max(0, start - spare), to: end + spare })
      const near = widened(NEAR)
      if (end) wanted = widened(SPARE_ROWS)
      if (near.from >= covered.from && near.to <= covered.to) return
      stopLoading()
      if (isPassing) loadAtRest()
      else loadSoon()
    },
  }
}
