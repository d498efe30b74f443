import { onScopeDispose, shallowRef, type Ref } from 'vue'
import { $bus } from '../../core/session/bus'
import { $settingsStore } from '../../core/settings/settings'
import {
  readSignal,
  signalList,
  signalScopes,
  WATCH_LIST_SCOPE,
  type SignalItem,
} from '../../net/calls/signalList'

const INTERVAL = 10_000
const HK_SCOPE = 0

/** The newest signal: asked for here, or told by the window of signals while that is open. */
export function useHotStock(selfStock: Ref<string[]>) {
  const hotStock = shallowRef<SignalItem>()
  let timer: ReturnType<typeof setTimeout> | undefined
  /** The newest round of questions, which alone goes on. */
  let round: symbol | undefined

  function stop() {
    round = undefined
    clearTimeout(timer)
  }

  function initGetHotStockData() {
    stop()
    void ask((round = Symbol()))
  }

  async function ask(mine: symbol) {
    const newest = await askNewest(selfStock.value)
    if (mine !== round) return
    if (newest) hotStock.value = newest
    timer = setTimeout(ask, INTERVAL, mine)
  }

  const messages = {
    getHotStock({ hotStock: newest }: Record<string, unknown>) {
      const signal = newest as Partial<SignalItem> | undefined
      hotStock.value = signal?.unitKey ? (signal as SignalItem) : undefined
    },
    stopGetHotStock: stop,
    restartGetHotStock: initGetHotStockData,
  }
  const ends = Object.entries(messages).map(([name, act]) => window.shellHost?.onMessage(name, act))
  onScopeDispose(() => {
    stop()
    for (const end of ends) end?.()
  })
  if (window.shellHost) initGetHotStockData()

  return hotStock
}

/** Of the stocks that the user last followed in the window of signals. */
async function askNewest(selfStock: string[]): Promise<SignalItem | undefined> {
  const scope = $settingsStore.get('stareWaterfallType')
  if (scope === HK_SCOPE && $bus.hkQuoteLevel !== 3) return undefined
  try {
    const { list = [] } = await signalList({
      ...signalScopes[scope]!,
      count: 1,
      strSeqNum: '0',
      unixTime: 0,
      useStrSeqNum: true,
      stockList: scope === WATCH_LIST_SCOPE ? selfStock : undefined,
    })
    return list.map(readSignal)[0]
  } catch (error) {
    console.warn('getSignalList==>', error)
  }
}
