import { defineAsyncComponent, type Component } from 'vue'
import { makeI18n } from '../core/texts/texts'

/** What a panel can show of its stock. Stored layouts hold the codes. */
export const QUOTATION_MAP = { 报价: 1, K线: 2, 新闻: 3, 公告: 4, 轮证: 5, 'K线+报价': 6 } as const

export type PageKind = (typeof QUOTATION_MAP)[keyof typeof QUOTATION_MAP]

const multiQuoteTexts = makeI18n({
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
  /** Gets the `stockId`. */
  component: Component
  /** It gets the live quote too, as `stockDetail`. */
  hasQuote?: boolean
  /** There is such a page for the stocks of a market. */
  isOffered?: (market: string) => boolean
}

const page = (
  key: keyof typeof QUOTATION_MAP,
  load: () => Promise<Component>,
  rest: Pick<QuotationPage, 'hasQuote' | 'isOffered'> = {},
): QuotationPage => ({
  value: QUOTATION_MAP[key],
  label: multiQuoteTexts[key],
  component: defineAsyncComponent(load),
  ...rest,
})

/** In the order of the menu. */
export const tabList: QuotationPage[] = [
  page('K线', () => import('./pages/StockChartPage.vue'), { hasQuote: true }),
  page('报价', () => import('./pages/StockInfoPage.vue'), { hasQuote: true }),
  page('K线+报价', () => import('./pages/StockChartInfoPage.vue'), { hasQuote: true }),
  page('新闻', async () => (await import('../news')).StockNews),
  page('公告', async () => (await import('../news')).StockAnncmnt, {
    isOffered: (market) => market !== 'sg',
  }),
  page('轮证', () => import('./pages/StockWarrants.vue'), { isOffered: (market) => market === 'hk' }),
]

/** The pages that there are for a stock of this market. */
export const moreOption = (market: string) => tabList.filter(({ isOffered }) => isOffered?.(market) ?? true)
