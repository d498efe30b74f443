import { makeI18n } from '../core/texts/texts'

/** What currencies are called, by their codes. */
export const currencyNames = makeI18n({
  HKD: ['港币', '港幣', 'HKD'],
  USD: ['美元', '美元', 'USD'],
  CNY: ['人民币', '人民幣', 'CNY'],
})

const { HKD, USD, CNY } = currencyNames
const byMarket: Record<string, string | undefined> = { hk: HKD, us: USD, usoption: USD, sh: CNY, sz: CNY }

/** The money in which a market trades. */
export const currencyOf = (market = '') => byMarket[market]
