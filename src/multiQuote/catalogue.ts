import { defineAsyncComponent, type Component } from 'vue'
import { makeI18n } from '../core/texts'

/** What a panel can show of its stock. Stored layouts hold the codes. */
export const QUOTATION_MAP = { 报价: 1, K线: 2, 新闻: 3, 公告: 4, 轮证: 5, 'K线+报价': 6 } as const

export type PageKind = (typeof QUOTATION_MAP)[keyof typeof QUOTATION_MAP]

export const multiQuoteTexts = makeI18n({
  多报价: ['多报价', '多報價', 'Multi quotation'],
  报价: ['报价', '報價', 'Quotation'],
  K线: ['K线', 'K線', 'K Line'],
  'K线+报价': ['K线+报价', 'K線+報價', 'K Line + Quotation'],
  新闻: ['新闻', '新聞', 'News'],
  公告: ['公告', '公告', 'ANNCMNT'],
  轮证: ['轮证', '輪證', 'Warrants'],
})

interface QuotationPage {
  value: PageKind
  label: string
  /** Gets `stockId` and `stockDetail`, the live quote. */
  component: Component
  isOffered?: (market: string) => boolean
}

const page = (
  key: keyof typeof QUOTATION_MAP,
  load: () => Promise<Component>,
  isOffered?: QuotationPage['isOffered'],
): QuotationPage => ({
  value: QUOTATION_MAP[key],
  label: multiQuoteTexts[key],
  component: defineAsyncComponent(load),
  isOffered,
})

/** In the order of the menu. */
export const tabList: QuotationPage[] = [
  page('K线', () => import('./pages/StockChartPage.vue')),
  page('报价', () => import('./pages/StockInfoPage.vue')),
  page('K线+报价', () => import('./pages/StockChartInfoPage.vue')),
]

/** The pages that there are for a stock of this market. */
export const moreOption = (market: string) => tabList.filter(({ isOffered }) => isOffered?.(market) ?? true)
