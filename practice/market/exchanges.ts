/**
 * Trading hours. A day of an exchange is a list of stretches. Between the stretches, at night and at
 * weekends the practice market trades on in a small way, and what is traded then counts to the closing
 * minute of the stretch before: so there is always something to see, and all sums stay right.
 * Exchanges close at weekends and know no other holidays.
 */

const MINUTE = 60_000
const DAY = 86_400_000

export type Session = 'pre' | 'regular' | 'after'

interface Hours {
  session: Session
  /** Kind of the stretch as charts know it. */
  segment: number
  /** Minutes of the day. */
  from: number
  to: number
  /** From this minute on, all trades are made at the last price. */
  fixedFrom?: number
}

export interface Stretch extends Hours {
  /** Instants. */
  opens: number
  closes: number
  /** When trading goes on after it. Both the same: it doesn't. */
  pause: { from: number; to: number }
}

/** A weekday as a number: Friday and the next Monday follow each other. */
export type Day = number

/** Every day has one at least. */
type Stretches = [Stretch, ...Stretch[]]
type HoursOfDay = readonly [Hours, ...Hours[]]

export interface Exchange {
  stretches(day: Day): Stretches
  /** The day whose trading counts at a moment: that of the last opening. */
  dayAt(time: number, session?: Session): Day
  /** The stretch that is under way. Nothing in a pause, at night and at weekends. */
  stretchAt(time: number): Stretch | undefined
  /** A moment as the exchange writes it: YYYYMMDDHHmmssSSS, in steps of 10 ms. */
  stamp(time: number): number
  minuteStamp(day: Day, minute: number): number
}

const at = (text: string) => Number(text.slice(0, 2)) * 60 + Number(text.slice(3))

const hours = (from: string, to: string, session: Session = 'regular', segment = 0): Hours => ({
  session,
  segment,
  from: at(from),
  to: at(to),
})

const usDay: HoursOfDay = [
  hours('04:00', '09:30', 'pre', 4),
  hours('09:30', '16:00'),
  hours('16:00', '20:00', 'after', 5),
]
const usHalfDay: HoursOfDay = [
  hours('04:00', '09:30', 'pre', 4),
  hours('09:30', '13:00'),
  hours('13:00', '17:00', 'after', 6),
]

export const exchanges = {
  hk: createExchange('Asia/Hong_Kong', () => [hours('09:30', '12:00'), hours('13:00', '16:00')]),
  /** Where new shares trade on the evening before they are listed. */
  hkGrey: createExchange('Asia/Hong_Kong', () => [hours('16:15', '18:30', 'regular', 1)]),
  us: createExchange('America/New_York', (date) => (isUsHalfDay(date) ? usHalfDay : usDay)),
  cn: createExchange('Asia/Shanghai', () => [hours('09:30', '11:30'), hours('13:00', '15:00')]),
  /** Boards that trade on at the closing price until half past three. */
  cnGrowth: createExchange('Asia/Shanghai', () => [
    hours('09:30', '11:30', 'regular', 3),
    { ...hours('13:00', '15:30', 'regular', 3), fixedFrom: at('15:00') },
  ]),
  sg: createExchange('Asia/Singapore', () => [hours('09:00', '12:00'), hours('13:00', '17:16')]),
}

/** Christmas Eve, and the Friday after Thanksgiving. */
function isUsHalfDay(date: Date): boolean {
  const [month, day] = [date.getUTCMonth() + 1, date.getUTCDate()]
  return (month === 12 && day === 24) || (month === 11 && date.getUTCDay() === 5 && day >= 23 && day <= 29)
}

function createExchange(zone: string, hoursOn: (date: Date) => HoursOfDay): Exchange {
  const offsetAt = createZone(zone)
  const days = new Map<Day, Stretches>()

  /** The instant at which clocks there show a minute of a day. */
  function instant(day: Day, minute: number): number {
    const local = dateOf(day).getTime() + minute * MINUTE
    return local - offsetAt(local - offsetAt(local))
  }

  function stretches(day: Day): Stretches {
    const known = days.get(day)
    if (known) return known

    const today = hoursOn(dateOf(day))
    const nextOpening = instant(day + 1, hoursOn(dateOf(day + 1))[0].from)
    const list = today.map((one, i): Stretch => {
      let last = one
      let next = today[i + 1]
      for (let k = i + 2; next?.from === last.to; k++) {
        last = next
        next = today[k]
      }
      const pauseFrom = instant(day, last.to)
      const pauseTo = next ? instant(day, next.from) : nextOpening
      return {
        ...one,
        opens: instant(day, one.from),
        closes: instant(day, one.to),
        pause: { from: pauseFrom, to: one.session === 'regular' ? pauseTo : pauseFrom },
      }
    }) as Stretches
    days.set(day, list)
    return list
  }

  return {
    stretches,
    dayAt(time, session = 'regular') {
      const day = dayOf(time + offsetAt(time))
      const opening = stretches(day).find((one) => one.session === session)?.opens
      return opening !== undefined && opening > time ? day - 1 : day
    },
    stretchAt(time) {
      return stretches(dayOf(time + offsetAt(time))).find(
        ({ opens, closes }) => opens <= time && time < closes,
      )
    },
    stamp(time) {
      const date = new Date(time + offsetAt(time))
      const clock =
        date.getUTCHours() * 1e7 +
        date.getUTCMinutes() * 1e5 +
        date.getUTCSeconds() * 1e3 +
        Math.floor(date.getUTCMilliseconds() / 10) * 10
      return dateNumber(date) * 1e9 + clock
    },
    minuteStamp(day, minute) {
      return dateNumber(dateOf(day)) * 1e9 + Math.floor(minute / 60) * 1e7 + (minute % 60) * 1e5
    },
  }
}

/** How far a place's clocks are ahead of universal time at an instant. */
function createZone(timeZone: string): (time: number) => number {
  const format = new Intl.DateTimeFormat('en-US', { timeZone, timeZoneName: 'longOffset' })
  const offsets = new Map<number, number>()
  return (time) => {
    const hour = Math.floor(time / 3_600_000)
    const known = offsets.get(hour)
    if (known !== undefined) return known
    const [, sign, hours, minutes] = format.format(time).match(/GMT(?:([+-])(\d\d):(\d\d))?$/)!
    const offset = sign ? (sign === '-' ? -1 : 1) * (Number(hours) * 60 + Number(minutes)) * MINUTE : 0
    offsets.set(hour, offset)
    return offset
  }
}

/** 5 January 1970 was a Monday. */
const MONDAY = 4 * DAY

function dayOf(local: number): Day {
  const days = Math.floor((local - MONDAY) / DAY)
  const week = Math.floor(days / 7)
  return week * 5 + Math.min(days - week * 7, 4)
}

/** Midnight of the day, in universal time. */
export function dateOf(day: Day): Date {
  const week = Math.floor(day / 5)
  return new Date(MONDAY + (week * 7 + (day - week * 5)) * DAY)
}

/** YYYYMMDD */
export function dateNumber(date: Date): number {
  return date.getUTCFullYear() * 10_000 + (date.getUTCMonth() + 1) * 100 + date.getUTCDate()
}

/** The day of a date written YYYYMMDD; that before for a weekend. */
export function readDay(date: number): Day {
  return dayOf(Date.UTC(Math.floor(date / 10_000), (Math.floor(date / 100) % 100) - 1, date % 100))
}

/** The same of a time written YYYYMMDDHHmmssSSS, or of the beginning of one. */
export const readDayOfTime = (time: unknown): Day => readDay(Number(String(time).slice(0, 8)))
