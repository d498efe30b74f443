import type { StockAlertRule } from '../net/records/alertRules'
import { alertsApi } from '../net/calls/alertsApi'
import { toServer } from './alertTypes'

/** A rule that the user has put together; one with an id is there already. */
type RuleDraft = Omit<StockAlertRule, 'id'> & { id?: string }

/** Adds a rule, or changes the one with its id. */
export function saveRule({ id, ntfType, ntfValue, formShowType, ...rest }: RuleDraft) {
  const { stockCode, stockMarket, notifyType, status } = rest
  const rule = { stockCode, stockMarket, notifyType, status }
  if (ntfType !== undefined) {
    const figure = { ...rule, ntfType, ntfValue: toServer(ntfType, ntfValue!) }
    return id === undefined
      ? alertsApi.addStockntfrule(figure)
      : alertsApi.updateStockntfrule({ ...figure, id })
  }
  const event = { ...rule, formShowType: formShowType! }
  return id === undefined
    ? alertsApi.addStockformrule(event)
    : alertsApi.updateStockformrule({ ...event, id })
}
