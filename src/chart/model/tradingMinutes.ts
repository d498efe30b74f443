import { UsSession } from '../../core/usSession'
import type { Column } from '../../plot'

/** What of a stock decides how its trading day runs. */
export interface TradingDay {
  market: string
  session?: UsSession
  /** 1 or 2: the stock trades on the grey market. */
  greyFlag?: number
  /** 3 or 12: ChiNext and STAR, which trade on after the close. */
  listSector?: number
  optionSymbol?: { symbol?: string } | null
}

/** Minute points of one trading day, both ends of each session counted. */
const DEALING_MINUTES = {
  hk: 332,
  us: {
    [UsSession.FULL]: 963,
    [UsSession.INTRADAY]: 391,
    [UsSession.PRE]: 331,
    [UsSession.AFTER]: 241,
  },
  a: 242,
  sg: 400,
  a_cyb_kcb: 272,
  hk_grey: 138,
} as const

type Labels = readonly [middle: string, end: string]

/** Middle and end of the time axis. A middle of "a/b" is a lunch break. */
const TIME_AXIS_LABELS = {
  hk: ['12:00/13:00', '16:00'],
  us: {
    [UsSession.FULL]: ['12:00', '20:00'],
    [UsSession.PRE]: ['6:45', '9:30'],
    [UsSession.INTRADAY]: ['12:45', '16:00'],
    [UsSession.AFTER]: ['18:00', '20:00'],
  },
  a: ['11:30/13:00', '15:00'],
  sg: ['12:00/13:00', '17:16'],
  gray_market: ['16:15', '18:30'],
  cyb_kcb: ['11:30/13:00', '15:30'],
  option_Index: ['12:45', '16:15'],
} as const

/** Options on these indices trade for a quarter of an hour longer. */
const INDEX_OPTIONS = ['SPXW', 'SPX', 'VIXW', 'VIX', 'OEX', 'DJX', 'NDXP', 'NDX', 'XSP']

export const isMainland = (market: string) => market === 'sh' || market === 'sz'

const hasLateClose = ({ market, listSector }: TradingDay) =>
  isMainland(market) && (listSector === 3 || listSector === 12)

export function dealingMinutes(day: TradingDay): number {
  if (day.greyFlag === 1 || day.greyFlag === 2) return DEALING_MINUTES.hk_grey
  if (day.market === 'us') return DEALING_MINUTES.us[day.session ?? UsSession.INTRADAY]
  if (day.market === 'hk' || day.market === 'sg') return DEALING_MINUTES[day.market]
  return hasLateClose(day) ? DEALING_MINUTES.a_cyb_kcb : DEALING_MINUTES.a
}

function usLabels({ optionSymbol, session = UsSession.INTRADAY }: TradingDay): Labels {
  const isIndexOption = INDEX_OPTIONS.includes(optionSymbol?.symbol ?? '')
  return isIndexOption ? TIME_AXIS_LABELS.option_Index : TIME_AXIS_LABELS.us[session]
}

/** The labels of a day whose first point is at `first`, such as "09:30". A US half day ends early. */
export function dayLabels(first: string, day: TradingDay, isHalfDay = false): string[] {
  if (day.market === 'us') {
    const [middle, end] = usLabels(day)
    return [first, middle, isHalfDay ? '17:00' : end]
  }
  if (hasLateClose(day)) return [first, ...TIME_AXIS_LABELS.cyb_kcb]
  if (first > '16:00') return [...TIME_AXIS_LABELS.gray_market]
  return [
    first,
    ...(day.market === 'hk' || day.market === 'sg' ? TIME_AXIS_LABELS[day.market] : TIME_AXIS_LABELS.a),
  ]
}

/** The parts of a US day before and after its regular session. */
export function extendedHours({ x, width }: Column): Column[] {
  const { [UsSession.FULL]: day, [UsSession.PRE]: before, [UsSession.AFTER]: after } = DEALING_MINUTES.us
  const share = width / day
  return [
    { x, width: before * share },
    { x: x + width - after * share, width: after * share },
  ]
}
