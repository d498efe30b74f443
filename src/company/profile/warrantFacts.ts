import { formatBigNumber } from '../../core/texts/formatters'
import { makeI18n } from '../../core/texts/texts'
import type { WarrantFacts } from '../../net/records/companyRecords'
import { SecurityTypeCodes as Type } from '../../quote'
import { figureOf } from '../finance/figure'

const t = makeI18n({
  code: ['证券代码', '證券代碼', 'SYMBOL'],
  name: ['证券名称', '證券名稱', 'NAME'],
  target: ['相关资产', '相關資產', 'Related assets'],
  issuer: ['发行机构', '發行機構', 'Issue agency'],
  nature: ['证券性质', '證券性質', 'Securities Nature'],
  settlement: ['结算方式', '結算方式', 'Settlement Method'],
  strike: ['行权价格', '行權價格', 'Exercise Price'],
  ceiling: ['上限价', '上限價', 'Up Strike'],
  floor: ['下限价', '下限價', 'Low Strike'],
  callPrice: ['回收价格', '回收價格', 'Call Price'],
  ratio: ['换股比率', '換股比率', 'ENT. RATIO'],
  issued: ['发行数量', '發行數量', 'Issue Quantity'],
  listed: ['上市日期', '上市日期', 'Listing date'],
  lastTrade: ['最后交易', '最後交易', 'LAST TRADING'],
  expiry: ['到期日期', '到期日期', 'Expiry Date'],
  daysLeft: ['剩余天数', '剩餘天數', 'Remaining Days'],
  day: ['天', '天', ' Day'],

  inCash: ['现金结算', '現金結算', 'Cash Settlement'],
  inShares: ['股票结算', '股票結算', 'Stock settlement'],
  otherwise: ['其他', '其他', 'Other'],
  call: ['认购权证', '認購權證', 'Call Warrent'],
  put: ['认沽权证', '認沽權證', 'Put Warrent'],
  bull: ['牛证', '牛證', 'Bull'],
  bear: ['熊证', '熊證', 'Bear'],
})

const natures: Record<number, string> = { 1: t.call, 2: t.put, 3: t.bull, 4: t.bear, 6: t.bull }
const settlements: Record<number, string> = { 1: t.inCash, 2: t.inShares, 99: t.otherwise }

const price = (value?: number) => (figureOf(value) || undefined)?.toFixed(3) ?? ''
const day = (text?: string) => text?.slice(0, 11).trim() || '--'
/** The service counts today too. */
const daysAfterToday = (days?: number) => {
  const count = figureOf(days)
  return count === undefined ? '--' : Math.max(0, count - 1) + t.day
}

/** A warrant has a strike, an inline warrant two limits, a bull or bear contract a call price besides. */
interface Fact {
  label: string
  text(facts: WarrantFacts): string | undefined
  isOf?(type3: number): boolean
}

const hasStrike = (type3: number) => type3 !== Type.inlineWarrant
const hasLimits = (type3: number) => type3 === Type.inlineWarrant
const hasCallPrice = (type3: number) => type3 === Type.cbbc

const all: Fact[] = [
  { label: t.code, text: ({ secu_code }) => secu_code },
  { label: t.name, text: ({ secu_name }) => secu_name },
  { label: t.target, text: ({ target_name }) => target_name },
  { label: t.issuer, text: ({ issuer }) => issuer },
  { label: t.nature, isOf: hasStrike, text: (facts) => natures[facts.warrant_character] ?? '--' },
  { label: t.settlement, isOf: hasStrike, text: (facts) => settlements[facts.settlement_mode] ?? '--' },
  { label: t.strike, isOf: hasStrike, text: ({ exercise_price }) => price(exercise_price) },
  { label: t.ceiling, isOf: hasLimits, text: ({ price_ceiling }) => price(price_ceiling) },
  { label: t.floor, isOf: hasLimits, text: ({ price_floor }) => price(price_floor) },
  { label: t.callPrice, isOf: hasCallPrice, text: ({ recovery_price }) => price(recovery_price) },
  { label: t.ratio, text: ({ ent_ratio }) => price(ent_ratio) },
  { label: t.issued, text: ({ issue_vol }) => formatBigNumber(issue_vol) },
  { label: t.listed, text: ({ listed_date }) => day(listed_date) },
  { label: t.lastTrade, isOf: hasStrike, text: ({ last_trade_day }) => day(last_trade_day) },
  { label: t.expiry, text: ({ maturity_date }) => day(maturity_date) },
  { label: t.daysLeft, text: ({ days_remain }) => daysAfterToday(days_remain) },
]

/** The terms of a contract, by its kind. */
export const warrantFacts = (facts: WarrantFacts, type3: number) =>
  all
    .filter(({ isOf }) => !isOf || isOf(type3))
    .map(({ label, text }) => ({ label, text: text(facts) ?? '' }))
