/*
 * Decides which figures are shown for a quote, and in what order. stockTypeOf finds the kind of
 * security from the market, the type codes and the listing sector, mostly through one table per
 * market. fieldNamesOf then joins the common figures and those of that kind. The names it returns
 * are keys of the field catalogue.
 */
import type { QuoteRow } from '../../net/records/quoteRow'
import { isMainland, SecurityClass, SecurityTypeCodes as Type } from '../../quote'
import type { FieldName } from './fieldCatalogue'

/**
 * The cast is not checked: a misspelt name compiles and fails only when readField looks it up.
 * Names are split at single spaces, so a doubled space would yield an empty name.
 */
const list = (names: string) => names.split(' ') as FieldName[]

const BASE = list('最高 今开 最低 昨收 成交额')
const RATES = '市盈率(静) 市盈率(TTM)'
const SHARES = `成交量 总市值 总股本 ${RATES} 52周最高 52周最低 流通值 市净率 流通股 委比 换手率 股息(TTM) 量比 振幅 股息率(TTM)`
const GROWTH = `成交量 总市值 总股本 ${RATES} 市净率 52周最高 52周最低 流通值 流通股 委比 换手率 量比 振幅 涨停价 跌停价 盘后额 盘后量 是否盈利`

/** The figures of each kind of security, in the order of reading, after the five that nearly all have. */
const fieldsOf = {
  hkShares: list(`${SHARES} 每手`),
  hkIndex: list('量比 52周最高 52周最低 振幅 上涨 平盘 下跌'),
  hkcfShares: list(
    '成交量 街货比 街货量 溢价 换股价 引申波幅 对冲值 换股比率 到期日 行权价 实际杠杆 杠杆比率 最后交易 打和点 每手',
  ),
  hkCbbc: list(
    '成交量 街货比 街货量 溢价 换股价 回收价 距回收价 价内/价外 换股比率 到期日 行权价 杠杆比率 最后交易 打和点 每手',
  ),
  hkInbounds: list('成交量 街货比 街货量 上限价 下限价 距上限 距下限 换股比率 到期日 最后交易 每手'),
  usIndex: list('最高 今开 最低 昨收 成交量 量比 52周最高 52周最低 振幅 上涨 平盘 下跌'),
  usIndustry: list('成交量 总市值 流通值 市盈率(静) 换手率 振幅 上涨 平盘 下跌 量比'),
  usAdr: list(`${SHARES} 换股比率 每手`),
  options: list(
    '成交量 行权价 未平仓数 到期日 隐含波动率 合约乘数 合约规模 距到期日 溢价 类型 Delta Gamma Vega Rho Theta',
  ),
  szShares: list(
    `成交量 总市值 总股本 ${RATES} 52周最高 52周最低 流通值 流通股 市净率 委比 换手率 量比 振幅 涨停价 跌停价`,
  ),
  szIndex: list('成交量 52周最高 52周最低 量比 振幅'),
  szIndustry: list('成交量 量比 振幅 市盈率(静) 总市值 流通值 换手率 上涨 平盘 下跌'),
  szGem: list(`${GROWTH} 是否注册制 同股同权 协议控制架构`),
  szKechuang: list(`${GROWTH} 同股同权`),
  fund: list('成交量 总市值 52周最高 52周最低 振幅 涨停价 跌停价'),
  sgStocks: list(
    '成交量 总市值 市盈率(TTM) 52周最高 总股本 市盈率(静) 52周最低 流通值 市账率 委比 流通股 换手率 量比 振幅 股息(TTM) 股息率(TTM) 每手 历史最高 历史最低 平均价 交易货币',
  ),
  sgEntrust: list(
    '成交量 总市值 市盈率(TTM) 换手率 流通值 每股收益 52周最高 总股本 市盈率(静) 52周最低 流通股 每股收益(静态) 历史最高 股息(TTM) 市账率 历史最低 股息率(TTM) 振幅 每手 量比 委比 交易货币',
  ),
  sgDay: list('成交量 52周最高 到期日 振幅 52周最低 量比 交易货币 历史最高 委比 每手 历史最低'),
  sgEtf: list(
    '成交量 股息(TTM) 资产规模 52周最高 股息率(TTM) 发行量 52周最低 换手率 量比 历史最高 交易货币 委比 历史最低 溢价 振幅 每手',
  ),
  sgPower: list(
    '成交量 实际杠杆 换股价 溢价 杠杆比率 换股比率 对冲值 引伸波幅 打和点 行权价 每手份数 到期日 最后交易 交易货币',
  ),
}

type IndicatorStockType = keyof typeof fieldsOf

const FUND_CLASS = 201
const [GEM, STAR] = [3, 12]

/** By the code of the exact type; funds of every type are shown like shares. */
const HK: Record<number, IndicatorStockType> = {
  [Type.hkStock]: 'hkShares',
  [Type.etf]: 'hkShares',
  [Type.hkIndex]: 'hkIndex',
  [Type.hkWarrant]: 'hkcfShares',
  [Type.cbbc]: 'hkCbbc',
  [Type.inlineWarrant]: 'hkInbounds',
  [Type.hkSector]: 'usIndustry',
}
/**
 * The receipts are spread last, so a code that also stood above would end as usAdr.
 */
const US: Record<number, IndicatorStockType> = {
  [Type.usStock]: 'hkShares',
  [Type.etf]: 'hkShares',
  [Type.usSector]: 'usIndustry',
  ...Object.fromEntries(Type.receipts.map((code) => [code, 'usAdr'])),
}
const MAINLAND: Record<number, IndicatorStockType> = {
  [Type.mainlandStock]: 'szShares',
  [Type.mainlandIndex]: 'szIndex',
  [Type.mainlandSector]: 'szIndustry',
}
/**
 * Code 0 also serves quotes without a type3, which stockTypeOf reads as 0.
 */
const SG: Record<number, IndicatorStockType> = {
  0: 'sgStocks',
  [Type.sgStock]: 'sgStocks',
  [Type.dlc]: 'sgDay',
  [Type.etf]: 'sgEtf',
  [Type.reit]: 'sgEntrust',
  [Type.sgWarrant]: 'sgPower',
}

export function stockTypeOf(quote: Partial<QuoteRow>): IndicatorStockType | undefined {
  const { market = '', type2, type3 = 0, listSector } = quote
  if (market === 'sg') return SG[type3]
  if (isMainland(market)) {
    // The board is asked before the fund class, so it decides whatever type2 says. A missing
    // listSector becomes NaN and equals neither.
    if (Number(listSector) === GEM) return 'szGem'
    if (Number(listSector) === STAR) return 'szKechuang'
    return type2 === FUND_CLASS ? 'fund' : MAINLAND[type3]
  }
  const isFund = type2 === FUND_CLASS ? 'hkShares' : undefined
  if (market === 'hk') return isFund ?? HK[type3]
  if (market !== 'us' && market !== 'usoption') return undefined
  if (isFund ?? US[type3]) return isFund ?? US[type3]
  // Reached only when neither the fund class nor the US table has matched.
  if (type2 === SecurityClass.option) return 'options'
  return type3 === Type.usIndex ? 'usIndex' : undefined
}

export function fieldNamesOf(quote: Partial<QuoteRow>): FieldName[] {
  const type = stockTypeOf(quote)
  // This list already holds the four prices of BASE and has no 成交额; joining the two would show
  // those four twice.
  if (type === 'usIndex') return fieldsOf.usIndex
  // An unknown kind still gets the common five. BASE and the usIndex list are handed out as the
  // shared arrays themselves, so callers must not change the result.
  return type ? [...BASE, ...fieldsOf[type]] : BASE
}
