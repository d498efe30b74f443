import dayjs from 'dayjs'

/** The last date of an order that may stand for so many days, today being the first. */
export const lastDate = (days: number, now = dayjs()) => now.add(days - 1, 'day').format('YYYY-MM-DD')

/** An order can be good till a date from tomorrow on. */
export function isDateOffered(date: Date, days: number, now = dayjs()): boolean {
  const ahead = dayjs(date).startOf('day').diff(now.startOf('day'), 'day', true)
  return Math.round(ahead) >= 1 && Math.round(ahead) <= days - 1
}
