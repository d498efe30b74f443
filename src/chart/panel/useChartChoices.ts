import { ref } from 'vue'
import { BusinessKLineType, KLineDirection, KLineType } from '../../net/klineTypes'
import type { MainIndicator, SubIndicator } from '../indicators/indicators'
import { directions, longPeriods, minutePeriods, periods } from './choices'

/** So many panes fit below the candles. */
const MOST_INDICATORS = 3

/** Steps through a list, over and over. A chart starts with the first entry. */
function makeCycle<T>(list: readonly T[]) {
  let place = 1
  return {
    next: () => list[place++ % list.length],
    /** The next step is the entry after this one; after one that is not in the list, the first. */
    goOnFrom: (entry: T) => void (place = list.indexOf(entry) + 1),
  }
}

/** What the user has chosen to see of a stock: it stays while he goes from stock to stock. */
export function useChartChoices({ hasIndicators = true } = {}) {
  const activeType = ref(KLineType.TIME_SHARING)
  const activeDirection = ref(KLineDirection.KD_FORWARD)
  const activeBusinessKLines = ref([
    BusinessKLineType.BKLT_CURRENT_PRICE,
    BusinessKLineType.BKLT_POSITION_COST,
    BusinessKLineType.BKLT_TRANSACTION_POINT,
  ])
  const mainIndicator = ref<MainIndicator | ''>('MA')
  /** Oldest choice first. */
  const technicalIndicators = ref<SubIndicator[]>(hasIndicators ? ['MACD'] : [])

  const types = [...periods, ...longPeriods].map(({ value }) => value)
  const minutes = minutePeriods.map(({ value }) => value)
  const typeCycle = makeCycle(types)
  const allTypesCycle = makeCycle([...types, ...minutes])
  const directionCycle = makeCycle(directions.map(({ value }) => value))

  return {
    activeType,
    activeDirection,
    activeBusinessKLines,
    mainIndicator,
    technicalIndicators,

    setActiveType(type: KLineType) {
      activeType.value = type
      typeCycle.goOnFrom(type)
    },
    setActiveDirection(direction: KLineDirection) {
      activeDirection.value = direction
      directionCycle.goOnFrom(direction)
    },
    toggleBusinessKLine(line: BusinessKLineType) {
      const shown = activeBusinessKLines.value
      activeBusinessKLines.value = shown.includes(line)
        ? shown.filter((one) => one !== line)
        : [...shown, line]
    },
    setMainIndicator(name: MainIndicator) {
      mainIndicator.value = mainIndicator.value === name ? '' : name
    },
    setIndicator(name: SubIndicator) {
      const chosen = technicalIndicators.value
      technicalIndicators.value = chosen.includes(name)
        ? chosen.filter((one) => one !== name)
        : [...chosen, name].slice(-MOST_INDICATORS)
    },

    hotKeys: {
      SHORTCUT_CHART_TYPE: () => void (activeType.value = typeCycle.next()),
      SHORTCUT_KLINE_CYCLE: () => void (activeType.value = allTypesCycle.next()),
      SHORTCUT_CHART_REHABILITATION: () => void (activeDirection.value = directionCycle.next()),
    },
  }
}
