import type { FunctionSwitches } from '../../core/user'
import type { StockSearch, StockSearchItem } from '../../net/searchStocks'
import { frameTexts } from '../frameTexts'

/** One answer serves all tabs. Without `markets` a tab shows all of it. */
export const marketList: { label: string; markets?: string[] }[] = [
  { label: frameTexts.全部 },
  { label: frameTexts.港股, markets: ['hk'] },
  { label: frameTexts.美股, markets: ['us'] },
  { label: frameTexts.中华通, markets: ['sz', 'sh'] },
]

export function matchesOf(tab: number, matches: StockSearchItem[]): StockSearchItem[] {
  const { markets } = marketList[tab]
  return markets ? matches.filter(({ market }) => markets.includes(market)) : matches
}

const US_INDICES = 60103
const HK_INDICES = 60102
const MAINLAND_INDICES = 60101

/** Asks for what the broker offers, options and crypto-currencies aside. */
export function getSearchCon(q: string, switches: FunctionSwitches['function']): StockSearch {
  return {
    q,
    mkts: [
      ...(switches.optional_hk ? ['hk'] : []),
      ...(switches.optional_us ? ['us'] : []),
      ...(switches.optional_zht ? ['sz', 'sh'] : []),
    ].join(),
    excludetype3: [
      US_INDICES,
      ...(switches.market_hk_index ? [] : [HK_INDICES]),
      ...(switches.market_cn_index ? [] : [MAINLAND_INDICES]),
    ].join(),
    type1: '01,02,03,04,05,06',
    excludeMkts: 'cryptos,sg',
    excludeNotSHSC: 1,
  }
}
