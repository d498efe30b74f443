/*
 * Decides which tabs there are for a security and turns them into items with an id and a label.
 * The first test that fits the quote's members, market or type wins, and a quote that fits none
 * gets the tabs of an ordinary stock.
 */
import { makeI18n } from '../core/texts/texts'
import type { QuoteRow } from '../net/records/quoteRow'
import { hasMembers, SecurityTypeCodes as Type } from '../quote'

export enum DetailTab {
  /**
   * The numbers go out as `gid`, so a member put in between would shift the ids after it.
   */
  quote = 1,
  capital,
  finance,
  profile,
  analysis,
}

const t = makeI18n({
  quote: ['盘口', '盤口', 'Bid/Ask'],
  capital: ['资金', '資金', 'Capital'],
  finance: ['财务', '財務', 'Finance'],
  profile: ['简况', '簡況', 'Profile'],
  analysis: ['分析', '分析', 'Analysis'],
})
const labels: Record<DetailTab, string> = {
  [DetailTab.quote]: t.quote,
  [DetailTab.capital]: t.capital,
  [DetailTab.finance]: t.finance,
  [DetailTab.profile]: t.profile,
  [DetailTab.analysis]: t.analysis,
}

const WARRANTS: (number | undefined)[] = [Type.hkWarrant, Type.cbbc, Type.inlineWarrant, Type.coveredWarrant]

/** Its profile tells the terms of a contract, not about a company. */
export const isWarrant = ({ type3 }: Partial<QuoteRow>) => WARRANTS.includes(type3)

/** What there is to tell about a security. */
function tabsOf(quote: Partial<QuoteRow>): DetailTab[] {
  const { quote: trade, capital, finance, profile, analysis } = DetailTab
  const { market, type3 } = quote
  if (hasMembers(quote)) return [trade]
  if (isWarrant(quote)) return [trade, capital, profile]
  // This has to come before the test for ETFs: a Singapore fund of that type keeps its finance tab
  // here and would lose it there.
  if (market === 'sg' && type3 !== Type.sgStock) return [trade, capital, finance]
  if (type3 === Type.option) return [trade]
  if (type3 === Type.etf) return [trade, capital]
  return [trade, capital, finance, profile, ...(market === 'hk' ? [analysis] : [])]
}

export const detailTabs = (quote: Partial<QuoteRow>) =>
  tabsOf(quote).map((gid) => ({ gid, gname: labels[gid], level: 4 }))
