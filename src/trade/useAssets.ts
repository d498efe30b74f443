import { computed } from 'vue'
import { tradeApi } from '../net/trade/tradeApi'
import { tradeSwitches } from './functionSwitches'
import { useTradeList } from './useTradeList'

export type DisplayCurrency = 'HKD' | 'USD' | 'CNY'

/** What the fund account owns, in the currency that is shown. */
export function useAssets(currency: () => DisplayCurrency, every?: number) {
  return useTradeList(
    () => ({ currency: currency() }),
    (query, actionType) => tradeApi.queryAssetDetail({ ...query, actionType }),
    every,
  )
}

/** The positions, and the assets in Hong Kong dollars that they are a part of. */
export function usePositions() {
  const assets = useAssets(() => 'HKD')
  const positions = computed(() => {
    const held = assets.answer.value && (assets.answer.value.holdInfoList ?? [])
    return tradeSwitches().hide_zeroposition
      ? held?.filter(({ currentAmount }) => Number(currentAmount) !== 0)
      : held
  })
  return { ...assets, positions }
}
