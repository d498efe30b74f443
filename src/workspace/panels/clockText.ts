import { makeI18n } from '../../core/texts/texts'

export type Zone = 'bj' | 'us'

const clockOf = (timeZone: string) =>
  // Swedes write a date from the year to the second, all in digits.
  new Intl.DateTimeFormat('sv-SE', { timeZone, dateStyle: 'short', timeStyle: 'medium' })
const clocks: Record<Zone, Intl.DateTimeFormat> = {
  bj: clockOf('Asia/Shanghai'),
  us: clockOf('America/New_York'),
}
const newYorkZone = new Intl.DateTimeFormat('en-US', { timeZone: 'America/New_York', timeZoneName: 'short' })

const t = makeI18n({ 美东: ['美东', '美東', 'EST'] })

/** "EDT" in summer, else "EST". */
export const usTimeFlag = (moment: number) =>
  newYorkZone.formatToParts(moment).find(({ type }) => type === 'timeZoneName')!.value

/** What a clock shows at a moment, in milliseconds since 1970. */
export function clockText(moment: number, zone: Zone) {
  const [day, time] = clocks[zone].format(moment).split(' ') as [string, string]
  const date = day.replaceAll('-', '/')
  return {
    time,
    date: zone === 'bj' ? `北京(CN) ${date} CCT` : `${t.美东}(US) ${date} ${usTimeFlag(moment)}`,
  }
}
