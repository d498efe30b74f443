import { $t } from '../../core/texts'

/** Why a stock does not trade, by `trdStatus`. */
export const tradingStates: Record<number, string | undefined> = {
  1: $t(['停牌', '停牌', 'Suspended']),
  3: $t(['未上市', '未上市', 'Unlisted']),
  4: $t(['暂停上市', '暫停上市', 'Listing Suspended']),
  5: $t(['退市', '退市', 'Delist']),
}
