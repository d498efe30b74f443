/*
 * Turns the rows of three kinds of daily records into one shape that a single chart can draw. A
 * History names the two series and reads the figures peculiar to its kind, and readDay adds the
 * date and prices that all kinds share. Missing figures become undefined for the drawing and '--'
 * in these texts.
 */
import { formatText2Time } from '../../core/texts/dates'
import { formatBigNumber, formatPercent, formatStockPrice } from '../../core/texts/formatters'
import { moneyOf } from '../../core/price'
import type {
  AnalysisDay,
  BrokerHoldingDay,
  ConnectHoldingDay,
  ShortSellingDay,
} from '../../net/records/analysisRecords'
import { figureOf } from '../finance/figure'
import { analysisTexts as t } from './analysisTexts'

/** A day as a chart shows it. Of a suspended stock some figures may be missing. */
export interface HistoryDay {
  date: string
  /** In percent. */
  part?: number
  close?: number
  shares?: number
  /** What the box beside the pointer tells. */
  facts: { label: string; text: string }[]
  prices: { label: string; text: string }[]
  /** Its sign colours the prices. */
  change: number
}

/** The service writes shares of the whole in hundredths of a percent. */
function percentOf(ratio: number): number | undefined {
  // 1234 becomes 12.34. A missing figure has to be caught before the division, which would make
  // NaN of undefined.
  const figure = figureOf(ratio)
  return figure === undefined ? undefined : figure / 100
}
function partText(ratio: number): string {
  const percent = percentOf(ratio)
  return percent === undefined ? '--' : `${percent}%`
}
/**
 * The unit is added only to a real figure, so a missing one reads '--' alone.
 */
export const sharesText = (shares: number, hasSign = false) =>
  figureOf(shares) === undefined ? '--' : formatBigNumber(shares, { hasSign }) + t.share

export interface History<Row> {
  /** Names of the line over the area, and of the bars. */
  part: string
  shares: string
  /**
   * Gives just what differs between kinds, so it can't overwrite the date or prices in readDay.
   */
  read(row: Row): Pick<HistoryDay, 'part' | 'shares' | 'facts'>
}

export const shortSelling: History<ShortSellingDay> = {
  part: t.shortPart,
  shares: t.shortShares,
  read: ({ shortSharesPct, shortShares, volume }) => ({
    part: percentOf(shortSharesPct),
    shares: figureOf(shortShares),
    facts: [
      { label: t.shortPart, text: partText(shortSharesPct) },
      { label: t.shortShares, text: sharesText(shortShares, true) },
      { label: t.volume, text: sharesText(volume) },
    ],
  }),
}

/**
 * Shared by both kinds of holdings. The bars show the shares traded that day, not those held,
 * which appear only among the facts.
 */
const holding = (ratio: number, held: number, traded: number) => ({
  part: percentOf(ratio),
  shares: figureOf(traded),
  facts: [
    { label: t.heldPart, text: partText(ratio) },
    { label: t.held, text: sharesText(held) },
    { label: t.netTraded, text: sharesText(traded, true) },
  ],
})

export const connectHolding: History<ConnectHoldingDay> = {
  part: t.heldPart,
  shares: t.netTraded,
  read: ({ holdRatio, scmHoldings, netPurchaseAmount }) => holding(holdRatio, scmHoldings, netPurchaseAmount),
}

export const brokerHolding: History<BrokerHoldingDay> = {
  part: t.heldPart,
  shares: t.netTraded,
  read: ({ holdRatio, holdVolume, changeVolume }) => holding(holdRatio, holdVolume, changeVolume),
}

/**
 * The row must bring its priceBase along, as open, close and the net change are scaled by it. The
 * change in percent is not.
 */
export const readDay = <Row extends AnalysisDay>(
  { read }: History<Row>,
  row: Row & { priceBase: number },
): HistoryDay => {
  // Two changes are read: netchng gives the sign for the colour, pctchng the text.
  const { date, open, close, pctchng, netchng, priceBase } = row
  return {
    date: formatText2Time(date, 'date'),
    close: figureOf(moneyOf(close, priceBase)),
    change: moneyOf(netchng, priceBase),
    prices: [
      { label: t.open, text: formatStockPrice(open, { base: priceBase }) },
      { label: t.close, text: formatStockPrice(close, { base: priceBase }) },
      { label: t.change, text: formatPercent(pctchng, { hasSign: true }) },
    ],
    ...read(row),
  }
}
