/*
 * Puts the figures of a bar into words for a small chart: its time, its volume and the rows of the
 * box at the pointer.
 */
import { formatText2Time, shortWeekdayOf } from '../../core/texts/dates'
import { formatBigNumber, formatPercent, formatStockPrice } from '../../core/texts/formatters'
import { KLineType } from '../../net/records/klineTypes'
import { isMainland } from '../../quote'
import { type ValueRow } from '../../plot'
import type { KLineBar } from '../model/klineBar'
import { texts } from './texts'

/** When a point was: its minute, or for a day and more its date and weekday. */
export function formatPointTime({ latestTime }: KLineBar, type?: KLineType): string {
  // Without a type the minute is given, as for types below KT_DAY.
  if (!type || type < KLineType.KT_DAY) return formatText2Time(latestTime)
  const date = formatText2Time(latestTime, 'date')
  return `${date} ${shortWeekdayOf(date)}`
}

/** Mainland volumes are told in lots of a hundred shares. */
export const lotsOf = (market: string, volume: number) => Math.round(volume / (isMainland(market) ? 100 : 1))

/**
 * 12,345 mainland shares are 123.45 lots, rounded to 123 and followed by the word for lots;
 * elsewhere the shares themselves are counted.
 */
export const volumeText = (market: string, volume: number) =>
  formatBigNumber(lotsOf(market, volume)) + (isMainland(market) ? texts.lots : '')

/** What the box at the pointer tells of a point. */
export function pointRows(
  bar: KLineBar,
  { market, isLine, hasVolume }: { market: string; isLine: boolean; hasVolume: boolean },
): ValueRow[] {
  const { preClose, netchng, pctchng, avg, amount, volume } = bar
  // The change is taken from the previous close: an open of 10.2 after 10 has 0.2, even if the bar
  // then fell.
  const prices = (['open', 'close', 'high', 'low'] as const).map((field) => ({
    label: texts[field],
    text: formatStockPrice(bar[field]),
    change: bar[field] - preClose,
  }))
  // A line has one price in place of four. Without hasVolume the row is left out, so that a
  // missing volume is not told as 0.
  return [
    ...(isLine ? [{ label: texts.price, text: formatStockPrice(bar.price), change: netchng }] : prices),
    { label: texts.netchng, text: formatStockPrice(netchng, { hasSign: true }), change: netchng },
    { label: texts.pctchng, text: formatPercent(pctchng, { hasSign: true }), change: pctchng },
    { label: texts.avg, text: formatStockPrice(avg) },
    { label: texts.amount, text: formatBigNumber(amount) },
    ...(hasVolume ? [{ label: texts.volume, text: volumeText(market, volume) }] : []),
  ]
}
