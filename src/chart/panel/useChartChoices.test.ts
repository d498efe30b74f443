import { expect, it } from 'vitest'
import { ref } from 'vue'
import { KLineDirection, KLineType } from '../../net/records/klineTypes'
import { useChartChoices } from './useChartChoices'

const { TIME_SHARING, TIME_SHARING_DAY5, KT_DAY, KT_WEEK, KT_MONTH, KT_MNT3, KT_MNT12, KT_MIN1, KT_MIN15 } =
  KLineType

it('steps through the periods from the one that was clicked', () => {
  const { activeType, hotKeys } = useChartChoices()
  const press = () => {
    hotKeys.SHORTCUT_CHART_TYPE()
    return activeType.value
  }
  const round = [TIME_SHARING_DAY5, KT_DAY, KT_WEEK, KT_MONTH, KT_MNT3, KT_MNT12, TIME_SHARING]
  expect(round.map(press)).toEqual(round)
  activeType.value = KT_MONTH
  expect(press()).toBe(KT_MNT3)
  activeType.value = KT_MIN15
  expect(press()).toBe(TIME_SHARING)
})

it('has a round of its own for all periods, and one for the adjustments', () => {
  const { activeType, activeDirection, hotKeys } = useChartChoices()
  activeType.value = KT_MONTH
  const seen = Array.from({ length: 7 }, () => {
    hotKeys.SHORTCUT_KLINE_CYCLE()
    return activeType.value
  })
  expect(seen).toEqual([TIME_SHARING_DAY5, KT_DAY, KT_WEEK, KT_MONTH, KT_MNT3, KT_MNT12, KT_MIN1])

  const { KD_BACKWARD, KD_NONE, KD_FORWARD } = KLineDirection
  const directions = [KD_BACKWARD, KD_NONE, KD_FORWARD].map(() => {
    hotKeys.SHORTCUT_CHART_REHABILITATION()
    return activeDirection.value
  })
  expect(directions).toEqual([KD_BACKWARD, KD_NONE, KD_FORWARD])
})

it('shows days, and only steps through what there is, for a stock without longer periods', () => {
  const hasLongPeriods = ref(true)
  const { activeType, hotKeys } = useChartChoices({ hasLongPeriods: () => hasLongPeriods.value })
  activeType.value = KT_MONTH
  hasLongPeriods.value = false
  expect(activeType.value).toBe(KT_DAY)
  hasLongPeriods.value = true
  expect(activeType.value).toBe(KT_MONTH)

  hasLongPeriods.value = false
  hotKeys.SHORTCUT_CHART_TYPE()
  expect(activeType.value).toBe(TIME_SHARING)
  const seen = Array.from({ length: 3 }, () => {
    hotKeys.SHORTCUT_KLINE_CYCLE()
    return activeType.value
  })
  expect(seen).toEqual([TIME_SHARING_DAY5, KT_DAY, KT_MIN1])
})

it('shows one main indicator, and the three others that were chosen last', () => {
  const { mainIndicator, technicalIndicators, setMainIndicator, setIndicator } = useChartChoices()
  for (const name of ['KDJ', 'RSI', 'CR'] as const) setIndicator(name)
  expect(technicalIndicators.value).toEqual(['KDJ', 'RSI', 'CR'])
  setIndicator('RSI')
  expect(technicalIndicators.value).toEqual(['KDJ', 'CR'])

  setMainIndicator('BOLL')
  expect(mainIndicator.value).toBe('BOLL')
  setMainIndicator('BOLL')
  expect(mainIndicator.value).toBe('')
})
