import dayjs from 'dayjs'
import type { NumberLike } from '../core/numbers'
import { ticketTexts as t } from './texts'

/** When an option expires (YYYYMMDD), and in how many days: today and tomorrow both count as one. */
export function expiryText(digits: NumberLike): string {
  if (!digits) return '--'
  const date = dayjs(String(digits).slice(0, 8))
  return `${date.format('MM/DD')} (${t.days(date.diff(dayjs(), 'day') + 1)})`
}
