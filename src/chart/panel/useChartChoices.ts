import { computed, ref } from 'vue'
import { BusinessKLineType, KLineDirection, KLineType } from '../../net/records/klineTypes'
import type { MainIndicator, SubIndicator } from '../indicators/indicators'
import { directions, minutePeriods, nextOf, tabsOf } from './choices'

/** So many panes fit below the candles. */
const MOST_INDICATORS = 3

/** What the user has chosen to see of a stock: it stays while he goes from stock to stock. */
export function useChartChoices({ hasIndicators = true, hasLongPeriods = (): boolean => true } = {}) {
  const tabs = computed(() => tabsOf(hasLongPeriods()))
  const allPeriods = computed(() => [...tabs.value, ...minutePeriods])
  const isOffered = (type: KLineType) => allPeriods.value.some(({ value }) => value === type)

  const chosenType = ref(KLineType.TIME_SHARING)
  /** Days stand in for a longer period that the stock's chart does not have. */
  const activeType = computed({
    get: () => (isOffered(chosenType.value) ? chosenType.value : KLineType.KT_DAY),
    set: (type) => (chosenType.value = type),
  })

  const activeDirection = ref(KLineDirection.KD_FORWARD)
  const activeBusinessKLines = ref([
    BusinessKLineType.BKLT_CURRENT_PRICE,
    BusinessKLineType.BKLT_POSITION_COST,
    BusinessKLineType.BKLT_TRANSACTION_POINT,
  ])
  const mainIndicator = ref<MainIndicator | ''>('MA')
  /** Oldest choice first. */
  const technicalIndicators = ref<SubIndicator[]>(hasIndicators ? ['MACD'] : [])

  /** The round through all periods goes on where it was, whatever is chosen in between. */
  let round = 0

  return {
    activeType,
    activeDirection,
    activeBusinessKLines,
    mainIndicator,
    technicalIndicators,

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
      SHORTCUT_CHART_TYPE: () => void (activeType.value = nextOf(tabs.value, activeType.value)),
      SHORTCUT_KLINE_CYCLE: () =>
        void (activeType.value = allPeriods.value[++round % allPeriods.value.length]!.value),
      SHORTCUT_CHART_REHABILITATION: () =>
        void (activeDirection.value = nextOf(directions, activeDirection.value)),
    },
  }
}
