import type { Column } from '../../plot'
import { minutesIn, type TradingHours } from '../../quote'

/** The hours before and after the regular session, in the column of a day that has all three. */
export function extendedHours({ x, width }: Column, hours: TradingHours): Column[] {
  const [before = 0, , after = 0] = hours.stretches.map(
    (stretch) => (minutesIn({ stretches: [stretch] }) / minutesIn(hours)) * width,
  )
  return [
    { x, width: before },
    { x: x + width - after, width: after },
  ]
}
