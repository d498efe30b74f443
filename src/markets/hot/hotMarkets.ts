import { $bus } from '../../core/session/bus'
import { selfStockDict } from '../../core/texts/quoteTexts'
import type { Text } from '../../core/texts/texts'
import type { ListMarket } from '../../lists'

export interface IndexChoice {
  market: string
  symbol: string
  name: string
}

interface HotMarket {
  /** Code of the list of all its stocks, and the title above its leaders. */
  all: string
  title: Text
  /** What the charts can show. They begin with the first two. */
  indices(): IndexChoice[]
}

const choicesOf = (market: string, symbols: (keyof typeof selfStockDict)[]) => () =>
  symbols.map((symbol) => ({ market, symbol, name: selfStockDict[symbol] }))

const usIndices = choicesOf('us', ['.SPX', '.VIX', '.DJX', '.RUI', '.OEX', '.XSP'])
const usFunds = choicesOf('us', ['DIA', 'QQQ', 'SPY'])

/** What the overview of each market shows. */
export const hotMarkets: Record<ListMarket, HotMarket> = {
  hk: {
    all: 'HK_ALL',
    title: ['全部港股', '全部港股', 'All HK Stocks'],
    indices: choicesOf('hk', ['HSI', 'HSCEI', 'HSCCI']),
  },
  us: {
    all: 'US_ALL',
    title: ['全部美股', '全部美股', 'All US stocks'],
    // Without the right to see the indices, funds that follow them take their place.
    indices: () => ($bus.usaThreeQuoteLevel ? usIndices() : usFunds()),
  },
  sg: {
    all: 'SG_ALL',
    title: ['全部新加坡股票', '全部新加坡股票', 'All SG Stock'],
    indices: choicesOf('sg', ['ES3', 'G3B']),
  },
  hs: {
    all: 'HS_ALL',
    title: ['全部A股通', '全部A股通', 'All China Connect'],
    indices: () => [
      { market: 'sh', symbol: '000001', name: selfStockDict.SSE },
      { market: 'sz', symbol: '399001', name: selfStockDict.SZSE },
      { market: 'sz', symbol: '399006', name: selfStockDict.ChiNext },
    ],
  },
}
