import { $t, makeI18n } from '../../core/texts/texts'
import { currencyNames } from '../../quote'

const t = makeI18n({
  annual: ['年报', '年報', 'Annual Report'],
  half: ['中报', '中報', 'Second Quarter'],
  first: ['一季报', '一季報', 'First Quarter'],
  third: ['三季报', '三季報', 'Third Quarter'],
})

/** How much of a year a report covers, as the services number it. */
export type Report = 1 | 2 | 3 | 4
export const ANNUAL: Report = 4
export const reportNames: Record<Report, string> = { 1: t.first, 2: t.half, 3: t.third, 4: t.annual }

/** The services want the kind of period besides. */
export const periodTypes: Record<Report, number> = { 1: 2, 2: 10, 3: 2, 4: 1 }

const currencies: Record<string, string> = {
  1: currencyNames.CNY,
  2: currencyNames.USD,
  3: currencyNames.HKD,
  5: $t(['新加坡币', '新加坡幣', 'SGD']),
  6: $t(['日元', '日元', 'JPY']),
  7: $t(['英镑', '英鎊', 'GBP']),
  8: $t(['欧元', '歐元', 'EUR']),
  9: $t(['加元', '加元', 'CAD']),
  10: $t(['澳元', '澳元', 'AUD']),
  11: $t(['新西兰元', '新西蘭元', 'NZD']),
  12: $t(['法郎', '法郎', 'CHF']),
  13: $t(['马来西亚', '馬來西亞', 'MYR']),
}

/** Some records name the currency of a report by its code, others in words. */
export const currencyName = (code: number | string | undefined): string =>
  currencies[String(code)] ?? (Number.isNaN(Number(code)) ? String(code ?? '') : '')
