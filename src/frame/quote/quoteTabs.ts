import { $t } from '../../core/texts/texts'

export interface QuoteTab {
  label: string
  /** Name of the route, and its part of the address. */
  value: string
}

export const usOptionTab: QuoteTab = { label: $t(['美股期权', '美股期權', 'US Option']), value: 'usOption' }

/** The markets in the order of their tabs. Singapore and the mainland exchanges have pages, but no tab. */
export const marketTabs: readonly QuoteTab[] = [
  { label: $t(['自选', '我的組合', 'Watchlist']), value: 'optionalStock' },
  { label: $t(['港股', '港股', 'HK Stock']), value: 'hkStock' },
  { label: $t(['美股', '美股', 'US Stock']), value: 'usStock' },
  { label: $t(['A股通', 'A股通', 'CN Connect']), value: 'hshk' },
  { label: $t(['港股轮证', '港股輪證', 'HK Warrants']), value: 'round' },
]
