import { listOrNone, recordOrNone } from '../../core/checked'
import type {
  AlertMarket,
  FormRule,
  MarketAlertRules,
  OfStock,
  StockAlertRule,
  StockAlertRules,
  ValueRule,
} from '../records/alertRules'
import { qdHttp } from '../http/clients'
import { sendOnce } from '../http/httpClient'

const service = qdHttp.createPrefix('/quotes-stock-alerts-front')
const pushSettings = qdHttp.createPrefix('/push-adapter')
const rules = listOrNone<StockAlertRule>(['ntfType', 'ntfValue', 'formShowType', 'notifyType', 'status'])
const ofStock = { stockNtfs: rules, stockForms: rules }

/** Alerts on stocks. The server watches the market and tells the user. */
export const alertsApi = {
  getRules: service.get<OfStock, StockAlertRules>('/api/v1/get/rules', { check: recordOrNone([], ofStock) }),
  getMarketRules: service.get<{ stockMarket: AlertMarket }, MarketAlertRules>('/api/v1/getall/marketrules', {
    check: recordOrNone(['num', 'hkNum', 'usNum', 'hsNum'], { stocklist: listOrNone([], ofStock) }),
  }),
  addStockntfrule: service.post<OfStock & ValueRule>('/api/v1/create/stockntfrule', sendOnce),
  updateStockntfrule: service.post<OfStock & ValueRule & { id: string }>('/api/v1/update/stockntfrule'),
  addStockformrule: service.post<OfStock & FormRule>('/api/v1/create/stockformrule', sendOnce),
  updateStockformrule: service.post<OfStock & FormRule & { id: string }>('/api/v1/update/stockformrule'),
  /** Without a list of ids: all of the stock. */
  deleteRules: service.post<OfStock & { delStockNtfs?: string[]; delStockForms?: string[] }>(
    '/api/v1/del/rules',
  ),

  /** `quote_stock`: 0 or nothing as long as alerts are pushed to the user. */
  getPushSettings: pushSettings.get<object, { quote_stock?: number }>('/api/v1/app-setting/list', {
    check: recordOrNone(['quote_stock']),
  }),
  updatePushSetting: pushSettings.post<{ switch: 'quote_stock'; flag: 0 | 1 }>('/api/v1/app-setting/update'),
}
