import { $t } from '../../core/texts/texts'
import type { FunctionSwitches } from '../../core/settings/user'
import { offeredBy, type StockSearch, type StockSearchItem } from '../../net/calls/searchStocks'

/** One answer serves all tabs. Without `markets` a tab shows all of it. */
export const marketList: { label: string; markets?: string[] }[] = [
  { label: $t(['全部', '全部', 'ALL']) },
  { label: $t(['港股', '港股', 'HK']), markets: ['hk'] },
  { label: $t(['美股', '美股', 'US']), markets: ['us'] },
  { label: $t(['A股通', 'A股通', 'China Connect']), markets: ['sz', 'sh'] },
]

export function matchesOf(tab: number, matches: StockSearchItem[]): StockSearchItem[] {
  const { markets } = marketList[tab]!
  return markets ? matches.filter(({ market }) => markets.includes(market)) : matches
}

/** Asks for what the broker offers, options and crypto-currencies aside. */
export const getSearchCon = (q: string, switches: FunctionSwitches['function']): StockSearch => ({
  q,
  ...offeredBy(switches),
  type1: '01,02,03,04,05,06',
  excludeMkts: 'cryptos,sg',
})
