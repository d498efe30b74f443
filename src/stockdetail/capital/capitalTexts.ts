/*
 * Labels for money flowing into and out of a stock by order size, each in Simplified Chinese,
 * Traditional Chinese and English.
 */
import { makeI18n } from '../../core/texts/texts'

export const capitalTexts = makeI18n({
  distribution: ['资金成本分布', '資金成本分佈', 'Capital Cost Distribution'],
  trend: ['资金净流入趋势', '資金淨流入趨勢', 'Trend of Net Capital Inflows'],
  in: ['流入', '流入', 'Inflow'],
  out: ['流出', '流出', 'Outflow'],
  net: ['净额', '淨額', 'Net Amount'],
  large: ['大单', '大單', 'Large'],
  medium: ['中单', '中單', 'Medium'],
  small: ['小单', '小單', 'Small'],
})
