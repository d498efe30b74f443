import { $bus } from '../../core/bus'
import { whileShown } from '../../ui/whileShown'

const KEYS = ['SHORTCUT_CHART_TYPE', 'SHORTCUT_KLINE_CYCLE', 'SHORTCUT_CHART_REHABILITATION'] as const

type HotKeys = Partial<Record<(typeof KEYS)[number], () => void>>

/** The charts on screen. The one that came last answers the keys. */
const charts: HotKeys[] = []
for (const key of KEYS) $bus.$on(key, () => charts.at(-1)?.[key]?.())

export function useChartHotKeys(hotKeys: HotKeys) {
  whileShown(
    () => void charts.push(hotKeys),
    () => void charts.splice(charts.indexOf(hotKeys), 1),
  )
}
