import dayjs from 'dayjs'
import { $t } from '../core/texts/texts'

/** When an article came out: the day in words where it was this one or the last. Takes seconds since 1970. */
export function newsTime(seconds: number): string {
  const time = dayjs.unix(seconds)
  const days = dayjs().startOf('day').diff(time.startOf('day'), 'day')
  const day = [$t(['今天', '今天', 'Today']), $t(['昨天', '昨天', 'Yesterday'])][days]
  return `${day ?? time.format('YYYY-MM-DD')} ${time.format('HH:mm')}`
}
