import { onScopeDispose } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import { $bus } from '../core/bus'
import type { ShortcutEvents } from '../core/hotKeys/shortcutEntry'
import { parseStockIdStr } from '../core/stockId'
import { useOptionalStore } from '../core/store/optional'
import { hasDialog } from '../ui/hasDialog'
import { showCompanyData, toggleCompanyData } from './companyData'
import { hasFrame } from './layout'
import { getTopMenu } from './sideMenu'

const HANG_SENG_INDEX = 'hkHSI'
/** Where the fast-trade window opens with the stock on screen. */
const STOCK_SCREENS = ['quote', 'optional', 'trade']
const WITHOUT_FAST_TRADE = ['login', 'tradeDialog', 'multiQuote']

/** The hot keys that act on the whole application. Each looks at the route when it is pressed. */
export function useRootHotKeys() {
  const route = useRoute()
  const router = useRouter()
  const store = useOptionalStore()

  const showsFrame = () => $bus.isLogin && hasFrame(route)
  const topName = () => String(route.matched[0]?.name)

  const listeners = {
    SHORTCUT_SELE_STOCK() {
      if (!route.meta.isSmallWindow) void router.push('/optional')
    },
    SHORTCUT_HIS_INDEX() {
      if (route.meta.isSmallWindow || !$bus.fucCfgData.function.market_hk_index) return
      if (route.name === 'optional' && store.stockId === HANG_SENG_INDEX)
        $bus.$emit('force-update-optional', HANG_SENG_INDEX)
      else void router.push({ name: 'optional', params: { id: HANG_SENG_INDEX } })
    },
    SHORTCUT_COMPANY_DETAIL() {
      if (!route.meta.isSmallWindow && !route.meta.isFullScreen) void toggleCompanyData()
    },
    SHORTCUT_ESC_BACK() {
      const isFirst = !router.options.history.state.back // before it lies another site, or nothing
      if (!route.meta.isSmallWindow && !isFirst && !hasDialog()) router.back()
    },
    SHORTCUT_OPEN_TRADE() {
      if (showsFrame()) void router.push('/trade')
    },
    SHORTCUT_TOGGLE_TAB_PAGE() {
      if (!showsFrame()) return
      const menu = getTopMenu()
      const next = menu.findIndex(({ name }) => name === topName()) + 1
      void router.push(menu[next % menu.length].path)
    },
    async SHORTCUT_FAST_TRADE() {
      const name = topName()
      if (WITHOUT_FAST_TRADE.includes(name) || hasDialog()) return
      const { openFastTradeWindow } = await import('../auth')
      const { market, symbol } = parseStockIdStr(STOCK_SCREENS.includes(name) ? store.stockId : '')
      await openFastTradeWindow(market, symbol).catch(() => {}) // the user gave up
    },
  } satisfies Partial<Record<keyof ShortcutEvents, () => void>>

  function showSection(section: string) {
    if (!route.meta.isSmallWindow) showCompanyData(section)
  }

  $bus.$on('showF10Dialog', showSection)
  for (const [name, listener] of Object.entries(listeners)) $bus.$on(name as 'SHORTCUT_ESC_BACK', listener)
  onScopeDispose(() => {
    $bus.$off('showF10Dialog', showSection)
    for (const [name, listener] of Object.entries(listeners)) $bus.$off(name as 'SHORTCUT_ESC_BACK', listener)
  })
}
