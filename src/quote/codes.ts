/** `type1` of a quote row: what a security is. */
export const SecurityKind = { stock: 1, fund: 2, bond: 4, derivative: 5, index: 6, sector: 9 } as const

/** It has members in place of trades. */
export const hasMembers = ({ type1 }: { type1?: number }) =>
  type1 === SecurityKind.index || type1 === SecurityKind.sector

/** `type2`: a part of a kind. */
export const SecurityClass = { option: 504 } as const

/** `type3`: exactly what it is. */
export const SecurityTypeCodes = {
  mainlandStock: 10101,
  hkStock: 10104,
  usStock: 10105,
  sgStock: 10110,
  /** American receipts and the listings shown like them. */
  receipts: [10200, 10201, 10300, 10301] as readonly (number | undefined)[],
  etf: 20102,
  reit: 20107,
  efn: 40101,
  etn: 40200,
  /** Hong Kong: warrants, bull and bear contracts, inline warrants. */
  hkWarrant: 50102,
  cbbc: 50103,
  inlineWarrant: 50104,
  rightsWarrant: 50201,
  coveredWarrant: 50202,
  option: 50401,
  /** Singapore: structured warrants, daily leverage certificates. */
  sgWarrant: 50501,
  dlc: 50502,
  mainlandIndex: 60101,
  hkIndex: 60102,
  usIndex: 60103,
  mainlandSector: 90101,
  hkSector: 90102,
  usSector: 90103,
} as const

/** `level` and `showLevel` of a quote row: how the quote was had. */
export const QuoteLevelCode = {
  delayed: 0,
  /** Hong Kong: by snapshots on request. */
  basic: 1,
  nasdaqBasic: 2,
  level2: 3,
  /** US: consolidated of all exchanges. */
  national: 5,
  /** US: may differ from the exchange's own price. */
  reference: 1001,
} as const

/** `trdStatus`: why a stock does not trade. */
export const TradingStatus = {
  suspended: 1,
  circuitBreaker: 2,
  unlisted: 3,
  listingSuspended: 4,
  delisted: 5,
  waitingToOpen: 8,
} as const

/** Bits of `scmType`: the links of Stock Connect in which a stock can be traded. */
export const ConnectLinks = { shanghai: 0b0101, shenzhen: 0b1010, both: 0b1100, northbound: 0b0011 } as const

/** `currency` of a quote row. */
export const CURRENCY_BY_CODE: Readonly<Record<number, string | undefined>> = {
  1: 'CNY',
  2: 'USD',
  3: 'HKD',
  5: 'SGD',
}
