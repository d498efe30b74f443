import type { FunctionSwitches } from '../../core/user'
import { offeredBy, type StockSearch, type StockSearchItem } from '../../net/searchStocks'
import { frameTexts } from '../frameTexts'

/** One answer serves all tabs. Without `markets` a tab shows all of it. */
export const marketList: { label: string; markets?: string[] }[] = [
  { label: frameTexts.全部 },
  { label: frameTexts.港股, markets: ['hk'] },
  { label: frameTexts.美股, markets: ['us'] },
  { label: frameTexts.中华通, markets: ['sz', 'sh'] },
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
