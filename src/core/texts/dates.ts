import dayjs from 'dayjs'
import { isEmpty, type NumberLike } from '../numbers'
import { $t } from './texts'

const HOUR = 3_600_000

/** The day of digits such as 20230115 or "20230115093000": "YYYY-MM-DD", or with another separator. */
export function dateFormat(digits: NumberLike, separator = '-'): string {
  if (isEmpty(digits)) return ''
  const text = String(digits)
  return [text.slice(0, 4), text.slice(4, 6), text.slice(6, 8)].join(separator)
}

/** As `dateFormat`; "--" where there is no day. */
export function formatYmd(digits: NumberLike): string {
  return digits ? dateFormat(digits) : '--'
}

/** Day, clock ("timeStr") or both ("time") of a digit text. What has another form stays as it is. */
export function formatText2Time(digits: NumberLike, kind: 'date' | 'timeStr' | 'time' = 'time'): string {
  const length = kind === 'date' ? 8 : 14
  const text = String(digits ?? '').slice(0, length)
  if (text.length < length || /\D/.test(text)) return text

  const day = dateFormat(text)
  const clock = `${text.slice(8, 10)}:${text.slice(10, 12)}`
  return { date: day, timeStr: clock, time: `${day} ${clock}` }[kind]
}

/** Minutes since midnight of a time such as "09:30". */
export function minutesOf(clock: string): number {
  const [hours = NaN, minutes = NaN] = clock.split(':').map(Number)
  return hours * 60 + minutes
}

/** Writes a day or time, given as digits or as "YYYY-MM-DD HH:mm:ss", in another pattern. */
export function formatDate(value: NumberLike, pattern = 'YYYY-MM-DD'): string {
  const text = String(value ?? '')
  // Of anything else a date would be made up: 0 would be a day in 2000.
  const isDay = /^[12]\d{3}(-?)\d\d\1\d\d/.test(text)
  return isDay ? dayjs(text).format(pattern) : '--'
}

const weekdays = $t([
  '周日 周一 周二 周三 周四 周五 周六',
  '週日 週一 週二 週三 週四 週五 週六',
  'Sunday Monday Tuesday Wednesday Thursday Friday Saturday',
]).split(' ')

/** The weekday of "YYYY-MM-DD" or "YYYY/MM/DD". */
export const weekdayOf = (day: string) => weekdays[dayjs(day).day()]
/** In English its first three letters. */
export const shortWeekdayOf = (day: string) => weekdayOf(day)?.slice(0, 3) ?? ''

/** Local time of seconds since 1970. */
export function formatTime(seconds: number): string {
  return dayjs.unix(seconds).format('MM-DD HH:mm')
}

/** China keeps one time all year. */
const CHINA_AHEAD_OF_UTC = 8 * HOUR

/** "HH:mm:ss" in China of a moment in milliseconds since 1970. */
export const chinaClock = (time: number) => new Date(time + CHINA_AHEAD_OF_UTC).toISOString().slice(11, 19)

/** How long ago something was, or when. Takes seconds or milliseconds since 1970. */
export function formatRelativeTime(time: NumberLike): string {
  if (isEmpty(time)) return ''
  const moment = dayjs(Number(time) * (String(time).length === 10 ? 1000 : 1))
  const elapsed = dayjs().diff(moment)
  // A server's clock may run a little ahead of ours.
  if (elapsed < HOUR) return Math.max(1, Math.ceil(elapsed / 60_000)) + $t(['分钟前', '分鐘前', ' min ago'])
  return moment.format(dayjs().diff(moment, 'year') ? 'YYYY-MM-DD HH:mm' : 'MM-DD HH:mm')
}
