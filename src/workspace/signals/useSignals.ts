import { onScopeDispose, ref, shallowRef, watch } from 'vue'
import { againAfter } from '../../net/http/again'
import {
  readSignal,
  signalList,
  signalScopes,
  WATCH_LIST_SCOPE,
  type SignalEntry,
  type SignalItem,
} from '../../net/calls/signalList'
import { useAgain } from '../../net/asking/useAgain'

const PAGE_SIZE = 20
const REFRESH_SIZE = 10
const REFRESH_TIME = 10_000

interface Question {
  /** Place in `signalScopes`. */
  scope: number
  /** Ids of the watched stocks. */
  selfStock: string[]
}

/** What cannot be read hides only its own figures. */
function read(entry: SignalEntry): SignalItem {
  try {
    return readSignal(entry)
  } catch {
    return readSignal({ ...entry, describe: '{}' })
  }
}

/**
 * The unusual movements of some stocks, newest first: new ones come by themselves, older ones by `loadMore`. With
 * another question the list begins anew. `question` undefined: there is nothing to ask.
 */
export function useSignals(question: () => Question | undefined, onLoad: (newest?: SignalItem) => void) {
  const list = shallowRef<SignalItem[]>([])
  const isStarting = ref(false)
  const isLoadingMore = ref(false)
  const hasFailed = ref(false)
  let timer: ReturnType<typeof setTimeout> | undefined
  /** The newest start: what comes for another one is dropped. */
  let newest: object | undefined

  /** Tells whether there was an answer. */
  async function ask({ scope, selfStock }: Question, count: number, after?: SignalItem) {
    const turn = newest
    try {
      const { list: entries = [] } = await signalList({
        ...signalScopes[scope]!,
        count,
        strSeqNum: after?.strSeqNum ?? '0',
        unixTime: after?.unixTime ?? 0,
        useStrSeqNum: true,
        stockList: scope === WATCH_LIST_SCOPE ? selfStock : undefined,
      })
      if (turn !== newest) return true
      const held = new Set(list.value.map(({ unitKey }) => unitKey))
      const added = entries.map(read).filter(({ unitKey }) => !held.has(unitKey))
      list.value = after ? [...list.value, ...added] : [...added, ...list.value]
      hasFailed.value = false
      onLoad(list.value[0])
      return true
    } catch (error) {
      console.warn('getSignalList==>', error)
      if (turn === newest) hasFailed.value = true
      return false
    }
  }

  async function start() {
    clearTimeout(timer)
    const turn = (newest = {})
    list.value = []
    isLoadingMore.value = false
    hasFailed.value = false
    again.settled()
    const asked = question()
    isStarting.value = !!asked
    if (!asked) return
    let failures = 0
    const refresh = async () => {
      const isAnswered = await ask(asked, list.value.length ? REFRESH_SIZE : PAGE_SIZE)
      if (turn !== newest) return
      isStarting.value = false
      failures = isAnswered ? 0 : failures + 1
      timer = setTimeout(refresh, failures ? againAfter(failures, REFRESH_TIME) : REFRESH_TIME)
    }
    await refresh()
  }

  const again = useAgain(loadMore)
  async function loadMore() {
    const asked = question()
    const turn = newest
    if (!asked || isStarting.value || isLoadingMore.value || !list.value.length) return
    isLoadingMore.value = true
    const isAnswered = await ask(asked, PAGE_SIZE, list.value.at(-1))
    if (turn !== newest) return
    isLoadingMore.value = false
    if (isAnswered) again.settled()
    else again.failed()
  }

  watch(() => JSON.stringify(question()), start, { immediate: true })
  onScopeDispose(() => {
    clearTimeout(timer)
    newest = undefined
  })
  return { list, isStarting, isLoadingMore, hasFailed, start, loadMore }
}
