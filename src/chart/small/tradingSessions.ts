import { minutesOf } from '../../core/dates'

/** A session by its clock times: start, end, and perhaps a mark between them. */
type Session = readonly string[]

const mainSessions: Record<string, readonly Session[] | undefined> = {
  hk: [
    ['9:30', '12:00'],
    ['13:00', '16:00'],
  ],
  us: [['9:30', '12:00', '16:00']],
  a: [
    ['9:30', '11:30'],
    ['13:00', '15:00'],
  ],
  sg: [
    ['9:00', '12:00'],
    ['13:00', '17:16'],
  ],
}

/** By the session type that the quote service sends; type 0 is the main day of each market. */
const INTRADAY_SESSIONS: Record<number, readonly Session[] | undefined> = {
  // Grey market.
  1: [['16:15', '18:30']],
  2: [['14:15', '16:30']],
  // Mainland boards that trade on after the close.
  3: [
    ['9:30', '11:30'],
    ['13:00', '15:30'],
  ],
  // Before and after the main US session.
  4: [['4:00', '9:30']],
  5: [['16:00', '18:00', '20:00']],
}

const sessionGroups: Record<string, string | undefined> = { sh: 'a', sz: 'a', usoption: 'us' }

/** The time axis of one trading day. */
interface XAxisInfo {
  /** Minute points of the day. Each session counts its first and its last minute. */
  timeCount: number
  /** Which point the middle label stands at; -1 where there is none. */
  midIndex: number
  startStr: string
  midStr: string
  endStr: string
}

const minutesBetween = (from: string, to: string) => minutesOf(to) - minutesOf(from)

export function getXAxisInfo(market: string, type = NaN): XAxisInfo | undefined {
  const sessions = type === 0 ? mainSessions[sessionGroups[market] ?? market] : INTRADAY_SESSIONS[type]
  if (!sessions) return undefined
  const [first, second] = sessions
  const middle = second || first.length > 2 ? first[1] : ''
  return {
    timeCount: sessions.reduce((sum, session) => sum + minutesBetween(session[0], session.at(-1)!) + 1, 0),
    midIndex: middle ? minutesBetween(first[0], middle) : -1,
    startStr: first[0],
    midStr: second ? `${middle}/${second[0]}` : middle,
    endStr: sessions.at(-1)!.at(-1)!,
  }
}
