import dayjs from 'dayjs'

const isWeekend = (date: Date) => date.getDay() % 6 === 0

/** The weekday after a day YYYY-MM-DD, or with -1 the one before it. */
export function getCalcDay(time: string, step: 1 | -1): string {
  let day = dayjs(time)
  do day = day.add(step, 'day')
  while (isWeekend(day.toDate()))
  return day.format('YYYY-MM-DD')
}

/** Only days that are over can be shown. */
export const isOver = (time: string) => time < dayjs().format('YYYY-MM-DD')

export const isOffered = (date: Date) => !isWeekend(date) && dayjs(date).isBefore(dayjs().startOf('day'))
