import { onScopeDispose } from 'vue'
import { START_LOCATION, useRoute, useRouter } from 'vue-router'
import { $bus } from '../core/session/bus'
import { parseStockIdStr } from '../core/session/stockId'
import { useOptionalStore } from '../core/session/optional'
import { getTopMenu } from '../frame/sideMenu'
import { useOpenStock } from '../quote'
import { hasMenu } from '../ui/menus/hasMenu'
import { useHotKeys } from '../ui/useHotKeys'
import { isStockChosen } from '../ui/useNoStock'
import { showCompanyData, toggleCompanyData } from './companyData'
import { hasFrame } from './layout'
import { watchCurrentStock } from './watchCurrentStock'

const HANG_SENG_INDEX = 'hkHSI'
/** Here the keys are about the current stock. */
const STOCK_SCREENS = ['quote', 'optional', 'trade']
const WITHOUT_FAST_TRADE = ['login', 'tradeDialog', 'multiQuote']

/** The hot keys that act on the whole application. Each looks at the route when it is pressed. */
export function useRootHotKeys() {
  const route = useRoute()
  const router = useRouter()
  const store = useOptionalStore()
  const openStock = useOpenStock()

  const topName = () => String(route.matched[0]?.name)
  const showsStocks = () => STOCK_SCREENS.includes(topName())
  /** Until then, no key may lead the window elsewhere than to its first screen. */
  const hasStarted = () => router.currentRoute.value !== START_LOCATION

  /** For the main window of a user: the small windows stay with their one screen. */
  const inFrame =
    <Args extends unknown[]>(act: (...args: Args) => unknown) =>
    (...args: Args) => {
      if (hasStarted() && $bus.isLogin && hasFrame(route)) void act(...args)
    }

  const showSection = inFrame(showCompanyData)
  onScopeDispose($bus.$on('showF10Dialog', showSection))

  /** The screen to which the key has led while that still loads: the next press goes on from there. */
  let underWay: string | undefined

  useHotKeys({
    SHORTCUT_COMPANY_DETAIL: inFrame(toggleCompanyData),
    SHORTCUT_SELE_STOCK: inFrame(() => router.push('/optional')),
    SHORTCUT_HIS_INDEX: inFrame(() => {
      if ($bus.fucCfgData.function.market_hk_index) openStock(HANG_SENG_INDEX)
    }),
    SHORTCUT_ADD_SELE_STOCK: inFrame(() => showsStocks() && watchCurrentStock(true)),
    SHORTCUT_DELETE_SELF_STOCK: inFrame(() => showsStocks() && watchCurrentStock(false)),
    SHORTCUT_ESC_BACK: inFrame(() => {
      const isFirst = !router.options.history.state.back // before it lies another site, or nothing
      if (!isFirst && !hasMenu()) router.back()
    }),
    SHORTCUT_OPEN_TRADE: inFrame(() => router.push('/trade')),
    SHORTCUT_TOGGLE_TAB_PAGE: inFrame(() => {
      const menu = getTopMenu()
      const next = menu.findIndex(({ name }) => name === (underWay ?? topName())) + 1
      const { name } = menu[next % menu.length]!
      underWay = name
      void router.push(`/${name}`).finally(() => {
        if (underWay === name) underWay = undefined
      })
    }),
    async SHORTCUT_FAST_TRADE() {
      const name = topName()
      if (!hasStarted() || WITHOUT_FAST_TRADE.includes(name)) return
      const hasStock = showsStocks() && isStockChosen()
      const { market, symbol } = parseStockIdStr(hasStock ? store.stockId : '')
      const { openFastTradeWindow } = await import('../trade')
      await openFastTradeWindow(market, symbol).catch(() => {}) // the user gave up
    },
  })
}
