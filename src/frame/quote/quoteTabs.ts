import { makeI18n } from '../../core/texts'

const t = makeI18n({
  'optional-stock': ['自选', '我的組合', 'Watchlist'],
  'hk-stock': ['港股', '港股', 'HK Stock'],
  'us-stock': ['美股', '美股', 'US Stock'],
  Hshk: ['A股通', 'A股通', 'CN Connect'],
  Round: ['港股轮证', '港股輪證', 'HK Warrants'],
  'us-option': ['美股期权', '美股期權', 'US Option'],
})

export interface QuoteTab {
  label: string
  /** Name of the route, and its part of the address. */
  value: string
}

export const usOptionTab: QuoteTab = { label: t['us-option'], value: 'usOption' }

/** The markets in the order of their tabs. Singapore and the mainland exchanges have pages, but no tab. */
export const marketTabs: readonly QuoteTab[] = [
  { label: t['optional-stock'], value: 'optionalStock' },
  { label: t['hk-stock'], value: 'hkStock' },
  { label: t['us-stock'], value: 'usStock' },
  { label: t.Hshk, value: 'hshk' },
  { label: t.Round, value: 'round' },
]
