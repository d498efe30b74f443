import { $bus } from '../../core/bus'
import { whileShown } from '../../ui/whileShown'

const KEYS = ['SHORTCUT_CHART_TYPE', 'SHORTCUT_KLINE_CYCLE', 'SHORTCUT_CHART_REHABILITATION'] as const

type HotKeys = Partial<Record<(typeof KEYS)[number], () => void>>

/** The charts on screen. The one that came last, or that the user touched last, answers the keys. */
const charts: HotKeys[] = []
for (const key of KEYS) $bus.$on(key, () => charts.at(-1)?.[key]?.())

/** Returns what to call when the user touches the chart. */
export function useChartHotKeys(hotKeys: HotKeys) {
  const come = () => void charts.push(hotKeys)
  const go = () => void charts.splice(charts.indexOf(hotKeys), 1)
  whileShown(come, go)
  return () => {
    go()
    come()
  }
}
