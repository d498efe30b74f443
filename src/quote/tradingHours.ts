import { minutesOf } from '../core/texts/dates'
import { UsSession } from '../core/session/usSession'

/** Opening and close, at the clocks of the exchange. */
type Stretch = readonly [opens: string, closes: string]

export interface TradingHours {
  /** One after the other. Between them the exchange rests, or another session begins. */
  stretches: readonly [Stretch, ...Stretch[]]
  /** A time between opening and close for the axis of a day without a break; and a full hour, for small charts. */
  middle?: string
  hour?: string
}

const PRE = ['4:00', '9:30'] as const
const REGULAR = ['9:30', '16:00'] as const
const AFTER = ['16:00', '20:00'] as const
const HALF_DAY = ['9:30', '13:00'] as const
const AFTER_HALF_DAY = ['13:00', '17:00'] as const
const MAINLAND_MORNING = ['9:30', '11:30'] as const

const hours = {
  hk: {
    stretches: [
      ['9:30', '12:00'],
      ['13:00', '16:00'],
    ],
  },
  mainland: { stretches: [MAINLAND_MORNING, ['13:00', '15:00']] },
  /** ChiNext and STAR trade on after the close. */
  mainlandLate: { stretches: [MAINLAND_MORNING, ['13:00', '15:30']] },
  sg: {
    stretches: [
      ['9:00', '12:00'],
      ['13:00', '17:16'],
    ],
  },
  grey: { stretches: [['16:15', '18:30']] },
  greyHalfDay: { stretches: [['14:15', '16:30']] },

  us: { stretches: [REGULAR], middle: '12:45', hour: '12:00' },
  usPre: { stretches: [PRE], middle: '6:45' },
  usAfter: { stretches: [AFTER], middle: '18:00', hour: '18:00' },
  usAfterHalfDay: { stretches: [AFTER_HALF_DAY], middle: '15:00' },
  usFull: { stretches: [PRE, REGULAR, AFTER], middle: '12:00' },
  usFullHalfDay: { stretches: [PRE, HALF_DAY, AFTER_HALF_DAY], middle: '12:00' },
  usIndexOption: { stretches: [['9:30', '16:15']], middle: '12:45' },
} as const satisfies Record<string, TradingHours>

/** Options on these indices trade for a quarter of an hour longer. */
const INDEX_OPTIONS = ['SPXW', 'SPX', 'VIXW', 'VIX', 'OEX', 'DJX', 'NDXP', 'NDX', 'XSP']

export const isMainland = (market: string | undefined) => market === 'sh' || market === 'sz'

/** What of a stock decides how its trading day runs. */
export interface TradingDay {
  market: string
  /** Of the US market. */
  session?: UsSession
  /** The US market closes at 13:00. */
  isHalfDay?: boolean
  /** 1 or 2: the stock trades on the grey market. */
  greyFlag?: number
  /** 3 or 12: ChiNext and STAR. */
  listSector?: number
  optionSymbol?: { symbol?: string } | null
}

/** `first`: when trading began, such as "09:30". By that a day on the grey market is told from others. */
export function tradingHours(day: TradingDay, first = ''): TradingHours {
  const { market, greyFlag, listSector } = day
  if (market === 'us' || market === 'usoption') return usHours(day)
  if (greyFlag === 1 || greyFlag === 2 || first > '16:00')
    return first && first < '16:00' ? hours.greyHalfDay : hours.grey
  if (market === 'hk' || market === 'sg') return hours[market]
  return isMainland(market) && (listSector === 3 || listSector === 12) ? hours.mainlandLate : hours.mainland
}

function usHours({ session = UsSession.INTRADAY, isHalfDay, optionSymbol }: TradingDay): TradingHours {
  if (INDEX_OPTIONS.includes(optionSymbol?.symbol ?? '')) return hours.usIndexOption
  return {
    [UsSession.FULL]: isHalfDay ? hours.usFullHalfDay : hours.usFull,
    [UsSession.INTRADAY]: hours.us,
    [UsSession.PRE]: hours.usPre,
    [UsSession.AFTER]: isHalfDay ? hours.usAfterHalfDay : hours.usAfter,
  }[session]
}

/** The same by the kind of day that comes with the minutes of a line; 0 is the main day of each market. */
export function hoursOfKind(market: string, kind = 0): TradingHours {
  const kinds: Record<number, TradingHours | undefined> = {
    1: hours.grey,
    2: hours.greyHalfDay,
    3: hours.mainlandLate,
    4: hours.usPre,
    5: hours.usAfter,
    6: hours.usAfterHalfDay,
  }
  return kinds[kind] ?? tradingHours({ market })
}

/** Minute points of a day. Each stretch has one for its first and one for its last minute. */
export const minutesIn = ({ stretches }: TradingHours) =>
  stretches.reduce((sum, [opens, closes]) => sum + minutesOf(closes) - minutesOf(opens) + 1, 0)

/** When the exchange rests at noon. */
export function pauseIn({ stretches: [first, second] }: TradingHours): Stretch | undefined {
  return second && first[1] !== second[0] ? [first[1], second[0]] : undefined
}
