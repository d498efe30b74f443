/*
 * Offers the alert rules of a user as routes: reading them by stock or by market, creating,
 * updating and deleting them, and switching the notices on screen off and on. Each handler gets
 * its user through forUser and leaves the work to the shared alerts object, so nothing is kept
 * here. The routes for rules go through answerOnce, so a repeated request with the same id cannot
 * add a rule twice.
 */
import type { MarketAlertRules, StockAlertRule, StockAlertRules } from '../../src/net/records/alertRules'
import { answerOnce } from '../answerOnce'
import type { Broker } from '../broker/broker'
import { forUser } from '../quotes/selfStock'
import { below, type Service } from '../service'
import type { Alerts } from './alerts'

export { createAlerts } from './alerts'

/** The markets on each tab of the client's list. */
const tabs = { hkNum: ['hk'], usNum: ['us'], hsNum: ['sh', 'sz'] }

/**
 * A stored rule has either ntfType or formShowType, so it lands in exactly one of the lists.
 */
const ofKinds = (rules: StockAlertRule[]): StockAlertRules => ({
  stockNtfs: rules.filter(({ ntfType }) => ntfType !== undefined),
  stockForms: rules.filter(({ formShowType }) => formShowType !== undefined),
})

/** The alert rules of users, and whether they are pushed. */
export function alertService(alerts: Alerts, broker: Broker): Service {
  const add = forUser(broker, (user, { params }) => alerts.put(user, params))
  // The id makes put replace that rule instead of adding one. Params carry it perhaps as a number,
  // while rules keep text.
  const update = forUser(broker, (user, { params }) => alerts.put(user, params, String(params.id)))

  return {
    ...below(
      '/quotes-stock-alerts-front/api/v1',
      answerOnce({
        'GET /get/rules': forUser(broker, (user, { params }) =>
          ofKinds(alerts.rulesOf(user).filter(isOf(params))),
        ),
        'GET /getall/marketrules': forUser(broker, (user, { params }): MarketAlertRules => {
          const rules = alerts.rulesOf(user)
          // Keeps the first rule of each stock: rules for A, B, A give the stocks A, B, and A then
          // collects both of its rules.
          const firsts = rules.filter((rule, i) => rules.findIndex(isOf(rule)) === i)
          const stocks = firsts.map(({ stockCode, stockMarket }) => {
            const ofStock = rules.filter(isOf({ stockCode, stockMarket }))
            return { stockCode, stockMarket, ...ofKinds(ofStock) }
          })
          // Without a list of markets every stock passes.
          const inMarkets = (markets?: string[]) =>
            stocks.filter(({ stockMarket }) => !markets || markets.includes(stockMarket))
          // The counts cover all tabs, whichever is asked for. The tab hs reads hsNum and lists sh
          // and sz; a name with no such key lists all stocks.
          return {
            num: stocks.length,
            hkNum: inMarkets(tabs.hkNum).length,
            usNum: inMarkets(tabs.usNum).length,
            hsNum: inMarkets(tabs.hsNum).length,
            stocklist: inMarkets(tabs[`${params.stockMarket}Num` as keyof typeof tabs]),
          }
        }),
        'POST /create/stockntfrule': add,
        'POST /create/stockformrule': add,
        'POST /update/stockntfrule': update,
        'POST /update/stockformrule': update,
        'POST /del/rules': forUser(broker, (user, { params }) => {
          const { delStockNtfs, delStockForms } = params as Record<string, string[] | undefined>
          // Undefined means that no ids were named, and then all rules of the stock go. An empty
          // list is different: it removes nothing.
          const ids =
            delStockNtfs || delStockForms ? [delStockNtfs ?? [], delStockForms ?? []].flat() : undefined
          const isOfStock = isOf(params)
          alerts.remove(user, (rule) => isOfStock(rule) && (!ids || ids.includes(rule.id)))
        }),
      }),
    ),
    'GET /push-adapter/api/v1/app-setting/list': forUser(broker, (user) => ({
      quote_stock: alerts.isSilent(user) ? 1 : 0,
    })),
    'POST /push-adapter/api/v1/app-setting/update': forUser(broker, (user, { params }) =>
      alerts.silence(user, Number(params.flag) === 1),
    ),
  }
}

/**
 * A missing code or market matches no rule, since each stored rule has both.
 */
const isOf =
  ({ stockCode, stockMarket }: { stockCode?: unknown; stockMarket?: unknown }) =>
  (rule: StockAlertRule) =>
    rule.stockCode === stockCode && rule.stockMarket === stockMarket
