import { limitPricesOn } from '../market/history'
import type { Reading } from './reading'

/** How many stocks of a list have risen and fallen, by how much. */
export function breadthOf(readings: Reading[]) {
  const breadth = {
    total: readings.length,
    up: 0,
    unchange: 0,
    down: 0,
    limitUp: 0,
    limitDown: 0,
    suspend: 0,
    /** Twenty bands of one percent each, from -10 to 10; what lies beyond counts to the outermost. */
    detail: Array.from({ length: 20 }, () => 0),
  }
  for (const { security, quote } of readings) {
    const { price, preClose, day } = quote
    const percent = (price / preClose - 1) * 100
    if (day > security.lastDay) breadth.suspend++
    if (price === preClose) {
      breadth.unchange++
      continue
    }
    breadth[price > preClose ? 'up' : 'down']++
    const band = percent > 0 ? Math.ceil(percent) + 9 : Math.floor(percent) + 10
    breadth.detail[Math.min(Math.max(band, 0), 19)]!++
    const limits = limitPricesOn(security, preClose)
    if (price === limits?.upper) breadth.limitUp++
    if (price === limits?.lower) breadth.limitDown++
  }
  return breadth
}
