import { idOf } from '../core/stockId'
import type { GreyStock } from '../core/user'

/** The broker writes markets in capitals. */
export const issueId = ({ exchangeType, stockCode }: GreyStock) =>
  idOf({ market: exchangeType.toLowerCase(), symbol: stockCode })
