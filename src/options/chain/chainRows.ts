import { moneyOf, type Scaled } from '../../core/price'
import type { OptionChainReply, OptionExpiryDate, OptionQuote } from '../../net/records/optionChain'

/** Which options a chain shows, and as `ContractSide` of which kind one of them is. */
export const ChainSide = { both: 0, call: 1, put: 2 } as const
export type ChainSide = (typeof ChainSide)[keyof typeof ChainSide]
export type ContractSide = Exclude<ChainSide, typeof ChainSide.both>

/** One strike of an expiry. The quotes of its contracts are held apart, as they change all the time. */
export interface OptionChainRow {
  /** Codes of the contracts; empty where there is none. */
  call: string
  put: string
  CAFlag: boolean
  strikePrice: Scaled
  /** Of the strike. */
  priceBase: number
}

/** Strikes that stand together in a table, below the bar of their expiry if they have one. */
export interface ChainGroup {
  key: string
  expiry?: OptionExpiryDate
  isOpen: boolean
  isLoading?: boolean
  /** None while it is closed. */
  rows: readonly OptionChainRow[]
}

export function readChain({ priceBase, rowList = [] }: OptionChainReply) {
  const rows = rowList.map(({ strikePrice, callData, putData }): OptionChainRow => ({
    call: callData?.code ?? '',
    put: putData?.code ?? '',
    CAFlag: !!(callData ?? putData)?.CAFlag,
    strikePrice,
    priceBase,
  }))
  const quotes = rowList.flatMap(({ callData, putData }) =>
    [callData, putData].filter((quote): quote is OptionQuote => !!quote?.code),
  )
  return { rows, quotes }
}

export const codeOn = (row: OptionChainRow, side: ContractSide) =>
  side === ChainSide.call ? row.call : row.put

/** At the very price of the underlying the call counts as in the money, and the put does not. */
export function inTheMoney(
  { strikePrice, priceBase }: OptionChainRow,
  side: ContractSide,
  latestPrice: number,
) {
  const strike = moneyOf(strikePrice, priceBase)
  return side === ChainSide.call ? strike <= latestPrice : strike > latestPrice
}

export const optionId = (code: string) => `usoption${code}`
/** Empty for a stock. */
export const codeOfOption = (stockId: string) => /^usoption(.+)/.exec(stockId)?.[1] ?? ''

/** The code of an option ends with its day, its side and its strike in thousandths. */
export const strikeOf = (code: string) => Number(/[CP](\d+)$/.exec(code)?.[1]) / 1000

/** The underlying of an option, or the stock itself. Nothing for a code that doesn't begin with a stock's. */
export function underlyingIdOf(stockId: string): string | undefined {
  if (!stockId.startsWith('usoption')) return stockId
  const [, symbol] = /^usoption(\D+)/.exec(stockId) ?? []
  return symbol && `us${symbol}`
}
