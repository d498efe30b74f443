/*
 * Turns the raw fields of a trade into the short texts of the tick list, and holds the list's own
 * captions. Unknown types become an empty text and sizes that are not positive become dashes, so a
 * caller can pass incomplete records.
 */
import { makeI18n } from '../../core/texts/texts'
import { isMainland } from '../../quote'
import { volumeText } from '../small/pointTexts'

/**
 * Each entry gives simplified Chinese, traditional Chinese and English, in this order.
 */
export const tickTexts = makeI18n({
  title: ['逐笔成交', '逐筆成交', 'Transaction by transaction'],
  loading: ['加载中……', '加載中……', 'Loading……'],
})

/** Letters for trades that came about in another way than the usual one. */
const typeLetters: Record<number, string | undefined> = {
  4: 'P',
  22: 'M',
  100: 'Y',
  101: 'X',
  102: 'D',
  103: 'U',
}

/**
 * Number() lets '22' and 22 both give 'M'; a missing type becomes NaN, finds no letter and ends as
 * ''.
 */
export const filterTrdType = (type?: number | string) => typeLetters[Number(type)] ?? ''

export function filterSize(volume = 0, market = ''): string {
  // Written as a negation so that NaN is caught along with zero and negative volumes.
  if (!(volume > 0)) return '--'
  if (isMainland(market)) return volumeText(market, volume)
  // The larger unit has to be tested first, as a million also passes the test for thousands:
  // 1,250,000 gives 1.25M, 2500 gives 2.50K, and 999 stays as it is.
  if (volume >= 1e6) return `${(volume / 1e6).toFixed(2)}M`
  return volume >= 1e3 ? `${(volume / 1e3).toFixed(2)}K` : String(volume)
}
