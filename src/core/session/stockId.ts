import { $bus } from './bus'

/** A stock as the quote service wants it named. */
interface StockIdentity {
  market: string
  symbol: string
  /** Source of grey-market quotes. */
  greyMarket: number
}

/** Beginnings of a stock id that are longer than a market's two letters or stand for another market. */
const prefixes: readonly (readonly [prefix: string, market: string, anyCase?: boolean])[] = [
  ['usoption', 'usoption'],
  ['hkf', 'hkf'],
  // As trade records name them: Stock Connect, B shares, other markets, US options.
  ['sgt', 'sz'],
  ['hgt', 'sh'],
  ['szb', 'szb'],
  ['shb', 'shb'],
  ['ssb', 'ssb'],
  ['other', 'other', true],
  ['op', 'usoption', true],
]

/** Takes a stock id apart: the market's code, then the symbol, such as "hk00700". */
export function parseStockIdStr(stockId: string): StockIdentity {
  const found = prefixes.find(([prefix, , anyCase]) =>
    (anyCase ? stockId.toLowerCase() : stockId).startsWith(prefix),
  )
  const [prefix, market] = found ?? [stockId.slice(0, 2), stockId.slice(0, 2).toLowerCase()]
  return { market, symbol: stockId.slice(prefix.length), greyMarket: $bus.greyMarket }
}

export interface StockName {
  market: string
  symbol: string
}

/** The id of a stock: its market's code, then its symbol. */
export const idOf = ({ market, symbol }: StockName) => market + symbol

/** Not empty, nor put together from a market or symbol that was missing. */
export const isStockId = (id: string | undefined): id is string =>
  !!id && !/^(undefined|null)|(undefined|null)$/.test(id)
