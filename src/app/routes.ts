import type { RouteRecordRaw } from 'vue-router'
import LoginDialog from '../auth/login/LoginDialog.vue'
import type { ListMarket } from '../lists'

declare module 'vue-router' {
  interface RouteMeta {
    /** The screen fills its window. */
    isFullScreen?: boolean
    /** The screen stands in a small window of its own. */
    isSmallWindow?: boolean
  }
}

const DIALOG_WINDOW = { isFullScreen: true, isSmallWindow: true }

const listsOf = (market: ListMarket) => ({
  component: () => import('../markets'),
  props: { market },
})

const usOptionPage = () => import('../options/page/UsOptionPage.vue')

const market: RouteRecordRaw = {
  path: '/quote',
  name: 'quote',
  component: () => import('../frame/quote/QuoteFrame.vue'),
  redirect: '/quote/optionalStock',
  children: [
    {
      path: 'optionalStock',
      name: 'optionalStock',
      component: () => import('../watchlist/OptionalStock.vue'),
    },
    { path: 'hkStock', name: 'hkStock', ...listsOf('hk') },
    { path: 'usStock', name: 'usStock', ...listsOf('us') },
    { path: 'sgStock', name: 'sgStock', ...listsOf('sg') },
    { path: 'hsStock', name: 'hsStock', ...listsOf('hs') },
    {
      path: 'round',
      name: 'round',
      redirect: '/quote/round/roundHot',
      component: () => import('../warrants'),
      children: [
        { path: 'roundHot', name: 'roundHot', component: () => import('../warrants/hot/RoundHot.vue') },
        {
          path: 'bullBearDistribution',
          name: 'bullBearDistribution',
          component: () => import('../warrants/distribution/BullBearDistribution.vue'),
        },
        {
          path: 'turboBullBear',
          name: 'turboBullBear',
          component: () => import('../warrants/lists/TurboBullBear.vue'),
        },
        {
          path: 'boundaryCard',
          name: 'boundaryCard',
          component: () => import('../warrants/lists/BoundaryCard.vue'),
        },
      ],
    },
    { path: 'hshk', name: 'hshk', component: () => import('../markets/connect/HsHk.vue') },
    { path: 'usOption', name: 'usOption', component: usOptionPage },
    { path: 'usOption/:stockId', name: 'usOptionId', component: usOptionPage },
  ],
}

/** The screens of all windows. A window's start route picks its own. */
export const routes: RouteRecordRaw[] = [
  market,
  { path: '/optional/:id?', name: 'optional', component: () => import('../stock') },
  { path: '/trade', name: 'trade', component: () => import('../workspace') },
  { path: '/ipo', name: 'ipo', component: () => import('../ipo') },
  { path: '/news', name: 'news', component: async () => (await import('../news')).NewsPage },
  { path: '/personal', name: 'personal', component: () => import('../personal') },
  { path: '/multiQuote', name: 'multiQuote', component: () => import('../multiQuote') },

  {
    path: '/login',
    name: 'login',
    meta: DIALOG_WINDOW,
    component: LoginDialog, // the form that a first visit waits for
  },
  { path: '/settings', name: 'settings', meta: DIALOG_WINDOW, component: () => import('../settings') },
  {
    path: '/tradeDialog',
    name: 'tradeDialog',
    meta: DIALOG_WINDOW,
    component: () => import('../order/FastTradeWindow.vue'),
  },
  { path: '/update-order', name: 'updateOrder', component: () => import('../order/UpdateOrderPage.vue') },
  { path: '/option-grid', name: 'optionGrid', component: () => import('../options/OptionGridPage.vue') },
  {
    path: '/option-exercise',
    name: 'optionExercise',
    component: () => import('../options/exercise/ExercisePage.vue'),
  },
  {
    path: '/holding-table',
    name: 'holdingTable',
    component: () => import('../options/HoldingTablePage.vue'),
  },
  {
    path: '/toolBox',
    name: 'toolBox',
    meta: { isSmallWindow: true },
    component: () => import('../workspace/toolBox/ToolBox.vue'),
  },
  {
    path: '/stareWaterfall',
    name: 'stareWaterfall',
    meta: DIALOG_WINDOW,
    component: () => import('../workspace/signals/StareWaterfall.vue'),
  },
  {
    path: '/stockHistory',
    name: 'stockHistory',
    meta: DIALOG_WINDOW,
    component: () => import('../chart/history/StockHistory.vue'),
  },
  { path: '/only-option', name: 'onlyOption', component: usOptionPage },
  {
    path: '/only-stock-list',
    name: 'only-stock-list',
    component: () => import('../watchlist/bar/OptionalStockBar.vue'),
  },
]

if (import.meta.env.MODE === 'development')
  routes.push({
    path: '/gallery',
    name: 'gallery',
    meta: DIALOG_WINDOW,
    component: () => import('../gallery'),
  })
