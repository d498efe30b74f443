/*
 * Pairs the parameter and the line that share a position into one settings row, with one side left
 * undefined where an indicator has more of the other. Names come from the table here, values from
 * the `defaults` in `indicators`. Rows carry no index, so their order alone ties them to the
 * calculation and to the stored lists.
 */
import { indicators, type IndicatorCode } from '../indicators/indicators'
import { labels } from './texts'

/** A parameter, a line, or both side by side. */
export interface IndicatorParamRow {
  label?: string
  /** Nothing while the user has emptied the field. */
  value?: number | null
  line?: string
  /**
   * True also in a row without a line, where `saveParams` passes over it.
   */
  isShown: boolean
}

export type IndicatorParams = Record<IndicatorCode, IndicatorParamRow[]>

const averages = [labels.average1, labels.average2, labels.average3, labels.average4, labels.average5]

/** The names of each indicator's parameters and of its lines. */
const names: Record<IndicatorCode, [params: string[], lines: string[]]> = {
  MA: [averages, ['MA1', 'MA2', 'MA3', 'MA4', 'MA5']],
  EMA: [averages.slice(0, 3), ['EMA1', 'EMA2', 'EMA3']],
  BOLL: [
    [labels.period, labels.deviations],
    ['MID', 'UPPER', 'LOWER'],
  ],
  SAR: [[labels.period, labels.step, labels.limit], ['BB']],
  ARBR: [[labels.period], ['AR', 'BR']],
  DMA: [
    [labels.short, labels.long, labels.shift],
    ['DDD', 'DDDMA'],
  ],
  MACD: [
    [labels.short, labels.long, labels.shift],
    ['DIF', 'DEA', 'MACD'],
  ],
  KDJ: [
    [labels.period, ...averages.slice(0, 2)],
    ['K', 'D', 'J'],
  ],
  MAVOL: [
    ['MAVOL1', 'MAVOL2', 'MAVOL3'],
    ['VOL1', 'VOL5', 'VOL10', 'VOL20'],
  ],
  RSI: [averages.slice(0, 3), ['RSI1', 'RSI2', 'RSI3']],
  EMV: [averages.slice(0, 2), ['EMV', 'EMVA']],
  WR: [
    [labels.period, labels.shift],
    ['WR1', 'WR2'],
  ],
  CR: [
    [labels.period, ...averages.slice(0, 4)],
    ['CR', 'MA1', 'MA2', 'MA3', 'MA4'],
  ],
}

export const indicatorCodes = Object.keys(names) as IndicatorCode[]

/** Every indicator as it is until the user changes it. */
export function defaultParams(): IndicatorParams {
  const rowsOf = (code: IndicatorCode): IndicatorParamRow[] => {
    // SAR has 3 parameters and 1 line: 3 rows, the last two without a line. MAVOL has 3 and 4: 4
    // rows, the last without a parameter.
    const [params, lines] = names[code]
    return Array.from({ length: Math.max(params.length, lines.length) }, (_, row) => ({
      label: params[row],
      value: indicators[code].defaults[row],
      line: lines[row],
      isShown: true,
    }))
  }
  // The rows are new objects on each call, so `readParams` can write stored values into them.
  return Object.fromEntries(indicatorCodes.map((code) => [code, rowsOf(code)])) as IndicatorParams
}
