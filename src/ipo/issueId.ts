import { idOf } from '../core/session/stockId'
import type { GreyStock } from '../core/settings/user'

/** The broker writes markets in capitals. */
export const issueId = ({ exchangeType, stockCode }: GreyStock) =>
  idOf({ market: exchangeType.toLowerCase(), symbol: stockCode })
