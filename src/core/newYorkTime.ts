const clock = new Intl.DateTimeFormat('en-US', {
  timeZone: 'America/New_York',
  hourCycle: 'h23',
  year: 'numeric',
  month: '2-digit',
  day: '2-digit',
  hour: '2-digit',
  minute: '2-digit',
  second: '2-digit',
})

/** A date whose local fields read as a clock in New York. For display and sessions: it is no true instant. */
export function toNewYorkTime(instant: Date | number): Date {
  const [month = NaN, day, year = NaN, hour, minute, second] = clock
    .format(instant)
    .match(/\d+/g)!
    .map(Number)
  return new Date(year, month - 1, day, hour, minute, second)
}
