/*
 * Holds the English help for each indicator: what it means, how it is calculated and how its
 * values are commonly read. The texts are plain data and compute nothing, so a change to an
 * indicator's calculation or its parameters has to be carried over here by hand. The IndicatorHelp
 * type ties the keys to the indicator codes: a missing or unknown code does not compile. Only
 * formula may be left out, as MAVOL does.
 */
import type { IndicatorHelp } from './indicatorHelp'

/**
 * A \n in a formula starts the line of the next value. Letters such as N, M1 or K stand for the
 * user's parameters, and a SAR parameter of 2 means 0.02. KDJ and WR read the same range from
 * opposite ends: with a low of 10, a high of 20 and a close of 18, RSV is 80 and WR is 20, so
 * overbought is above 80 in one text and below 20 in the other. J may leave 0 to 100: K = 80 and D
 * = 60 give 120.
 */
export const en: IndicatorHelp = {
  MA: {
    meaning:
      'The simple moving average (SMA) joins the average closing prices of the last bars to a line. It smooths out short swings, shows where prices are heading, and comes close to what buyers of that time have paid on average. A short period stays near the price; a long one is calmer and turns later.',
    formula: 'MA(N) = sum of the last N closing prices ÷ N',
    references: [
      'Prices above a rising average mostly mean an uptrend, prices below a falling one a downtrend.',
      'A short average that crosses a long one upwards (golden cross) is often read as strength, downwards (death cross) as weakness.',
      'Averages in the order short, medium, long from top to bottom speak for the bulls, the reverse order for the bears.',
      'In an uptrend the average often supports a price that falls back to it; in a downtrend it often holds the price down.',
      'While prices move sideways the lines entangle, and their crossings mean little.',
    ],
  },
  EMA: {
    meaning:
      'The exponential moving average (EMA) is an average of closing prices as well, but the newest prices weigh most, and older ones fade instead of dropping out at once. So it follows a change of price faster than a simple average of the same period and turns earlier, which suits short and medium trends.',
    formula: 'EMA(N) = previous EMA + (close − previous EMA) × 2 ÷ (N + 1)',
    references: [
      'A price above a rising EMA speaks for strength, a price below a falling one for weakness.',
      'A short EMA that crosses a long one upwards is a sign of strength, downwards a sign of weakness.',
      'A price that has gone far from its EMA tends to come back to it.',
      'The EMA is quick, and so gives more false signals in a sideways market: compare it with volume or other indicators.',
    ],
  },
  BOLL: {
    meaning:
      'Bollinger Bands (BB) are three lines: a moving average in the middle, and a line some standard deviations above and below it. The more prices move, the wider the band; the quieter they are, the narrower it gets. It shows at once whether a price is high or low for its time, and how lively the market is.',
    formula:
      'MID = average of the last N closing prices\nUPPER = MID + K × standard deviation\nLOWER = MID − K × standard deviation\n(N: periods, K: multiple of standard deviation)',
    references: [
      'A price at the upper line is high for its time, one at the lower line low. In a sideways market it often turns there.',
      'A narrow band that widens tells of a new move; the side on which prices leave the band tells its direction.',
      'In a strong trend prices can run along a line for long. Touching it is no sign of a turn then.',
      'The middle line often supports prices or holds them down. Crossing it hints at a change of strength.',
    ],
  },
  SAR: {
    meaning:
      'The parabolic stop and reverse (SAR) is drawn as dots. They follow the price, and come closer to it faster and faster: from below while prices rise, from above while they fall. A dot can serve as a stop price that moves along with the market.',
    formula:
      'SAR = previous SAR + AF × (extreme price − previous SAR)\nThe extreme price is the highest price of a rise or the lowest of a fall. AF begins at the minimum AF and grows by it with each new extreme, up to the maximum AF; both are given in hundredths.',
    references: [
      'Dots that change from above the price to below it are a sign of strength, from below to above a sign of weakness.',
      'For who holds the stock, a price that falls through the dots can be the moment to leave. Within a trend the dots never move back.',
      'The larger the minimum AF, the closer the dots lie to the price, and the more often they change sides.',
      'SAR suits clear trends. In a sideways market it changes sides again and again, and should not be used alone.',
    ],
  },
  ARBR: {
    meaning:
      'ARBR shows the mood of the market with two lines. AR compares how far prices went above and below the open of each bar: the popularity of the stock. BR measures from the close of the bar before: the willingness to buy and sell. Together they tell whether a market has run hot or gone cold.',
    formula:
      'AR = sum of (high − open) ÷ sum of (open − low) × 100 over N bars\nBR = sum of (high − previous close) ÷ sum of (previous close − low) × 100 over N bars (negative values count as 0)',
    references: [
      'AR between 80 and 120 is a calm market; above 150 it runs hot, below 50 it is cold.',
      'BR between 70 and 150 mostly goes with sideways prices; above 300 is overbought, below 50 oversold.',
      'When both lines shoot up, prices may be near a top; when both are very low, near a bottom.',
      'BR that falls from a high while AR stays calm is often a pause within a rise.',
      'BR moves more than AR. When it rises above AR, the willingness to buy grows.',
    ],
  },
  DMA: {
    meaning:
      'DMA (difference of moving averages) measures the distance between a short and a long average of closing prices, and averages that distance again. It shows whether the two averages part or meet, and so tells of a change in the medium trend before they cross.',
    formula:
      'DDD = average of the short period − average of the long period\nDDDMA = average of DDD over the shift period',
    references: [
      'DDD crossing DDDMA upwards is a sign of strength, downwards a sign of weakness.',
      'Both lines above 0 and rising: the medium trend is up. Both below 0 and falling: it is down.',
      'A new high in price without one in DDD (divergence) tells that a rise loses force; the same holds for lows and a fall.',
      'In a sideways market the lines cross around 0 again and again, which means little.',
    ],
  },
  MACD: {
    meaning:
      'Moving average convergence divergence (MACD) compares a fast and a slow EMA. DIF is the distance between them, DEA the smoothed average of DIF, and the bars show how far the two lines are apart. It tells the direction of a trend as well as the force behind it, and is among the most used indicators.',
    formula:
      'DIF = EMA of the short period − EMA of the long period\nDEA = EMA of DIF over the shift period\nMACD bar = 2 × (DIF − DEA)',
    references: [
      'DIF crossing DEA upwards speaks for a rise, downwards for a fall. Upward crossings above 0 and downward ones below 0 are the more reliable.',
      'Both lines above 0: the bulls lead. Both below 0: the bears do.',
      'Bars that turn positive or grow tell of more force, bars that shrink of less.',
      'A new high in price without one in DIF warns of a top; a new low in price without one in DIF hints at a bottom.',
      'In a sideways market the lines cross often, and their signals are weak.',
    ],
  },
  KDJ: {
    meaning:
      'KDJ is a stochastic indicator: it tells where the close lies within the latest price range, high near the top and low near the bottom. K is the fast line, D smooths K, and J enlarges the distance between the two and is the most sensitive. It suits short-term extremes and turns.',
    formula:
      'RSV = (close − lowest price of N bars) ÷ (highest − lowest price of N bars) × 100\nK = previous K + (RSV − previous K) ÷ M1\nD = previous D + (K − previous D) ÷ M2\nJ = 3K − 2D',
    references: [
      'K and D above 80 are overbought, below 20 oversold.',
      'J above 100 or below 0: prices may have gone too far for the moment, and easily turn.',
      'K crossing D upwards near 20, or downwards near 80, is the signal that counts most.',
      'A new high in price without one in K and D warns of a top; the reverse holds for lows.',
      'In a strong trend the lines stay at one end for long. Overbought or oversold is no sign of a turn then.',
    ],
  },
  MAVOL: {
    meaning:
      'MAVOL joins the average volumes of the last bars to lines, beside the volume of each bar. It evens out single large trades and quiet hours, and shows whether interest in a stock grows or fades. With it you can check whether a move in price is backed by trading. VOL1 is the volume of the bar itself.',
    references: [
      'Prices and average volume that rise together make a rise more reliable.',
      'A new high in price while average volume falls: the rise may not last.',
      'A short average that crosses a long one upwards tells of livelier trading, downwards of quieter trading.',
      'A breakout with clearly more volume than the average is usually more credible than one with less.',
      'After a long fall, volume that picks up from a very low level can mean that buyers come back.',
    ],
  },
  RSI: {
    meaning:
      'The relative strength index (RSI) compares the gains of a period with all its moves: the share that buyers have in them, from 0 to 100. At 50 both sides are even. The shorter the period, the more sensitive the line.',
    formula:
      'RSI(N) = smoothed average of the gains ÷ smoothed average of all changes, up or down × 100, over N bars',
    references: [
      'Above 70 (80 in a strong market) is overbought, below 30 (20 in a weak market) oversold.',
      'Above 50 the buyers lead, below 50 the sellers.',
      'A short RSI that crosses a long one upwards is a sign of strength, downwards a sign of weakness.',
      'A new high in price without one in RSI warns of a top; a new low in price without one in RSI hints at a bottom.',
      'In a strong trend the RSI stays at its extremes for long: look at the trend as well.',
    ],
  },
  EMV: {
    meaning:
      'Ease of movement (EMV) sets the moves of a price against the money that was traded for them. A price that rises on little turnover gives a high positive value; heavy trading that hardly moves the price gives one near 0; a price that falls easily gives a negative one.',
    formula:
      'Middle price = (high + low) ÷ 2\nValue of a bar = (middle price − previous middle price) × (high − low) ÷ turnover\nEMV = sum of the values of N bars\nEMVA = average of EMV over M bars',
    references: [
      'EMV that turns positive: prices meet less resistance on their way up, a sign of strength. Turning negative is a sign of weakness.',
      'EMV above EMVA speaks for a rise, below it for a fall.',
      'EMV near 0 for long: buyers and sellers hold each other, or trading is heavy.',
      'Prices that rise while EMV falls need more and more turnover to do so, and may soon lose force.',
    ],
  },
  WR: {
    meaning:
      'Williams %R tells how far the close lies below the highest price of the last bars, from 0 to 100. Unlike most indicators, a low value means a price near the top of its range, and a high value one near the bottom. It is very quick, and suits short-term extremes.',
    formula: 'WR(N) = (highest price of N bars − close) ÷ (highest − lowest price of N bars) × 100',
    references: [
      'Below 20 is overbought: the price is high for the moment. Above 80 is oversold: it is low.',
      'A value that comes back from above 80 may mean that a fall ends; one that leaves the zone below 20, that a rise does.',
      '50 divides the sides: below it the market is rather strong, above it rather weak.',
      'The more often it touches 0 or 100 in a row, the more likely a turn becomes.',
      'In a strong market it stays low for long. Compare it with RSI or MACD.',
    ],
  },
  CR: {
    meaning:
      'The CR indicator compares the energy of moves up and down, measured from the middle price of the bar before. As it depends neither on opens nor on closes, it shows the mood of the market and hints at hidden support and resistance. MA1 to MA4 are averages of CR over different periods; between them lies a band in which strength and weakness change.',
    formula:
      'Middle price = (previous high + previous low) ÷ 2\nCR = sum of (high − middle price) ÷ sum of (middle price − low) × 100 over N bars (negative values count as 0)',
    references: [
      'Around 100 both sides have the same energy; above 300 the market runs hot, below 40 it is cold.',
      'CR that rises through all four averages is a sign of strength, one that falls through them a sign of weakness.',
      'While CR is between its averages, prices easily go back and forth; once it leaves them, the direction is clearer.',
      'A new high in price without one in CR warns of a top; the reverse holds for lows.',
    ],
  },
}
