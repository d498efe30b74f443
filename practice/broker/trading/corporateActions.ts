/** Dividends and splits, and what they do to those who hold the shares. */
import type { Day } from '../../market/exchanges'
import { closeOn, dilution, preCloseOn } from '../../market/history'
import type { Security } from '../../market/market'
import type { Holding } from './holding'
import { cents } from './money'
import { priceOf } from './prices'

/** The days after one and up to another on which something goes off the price. */
export function actionDays(security: Security, from: Day, to: Day): Day[] {
  if (from >= to || dilution(security, from, to) === 1) return []
  if (to - from === 1) return [to]
  const middle = (from + to) >> 1
  return [...actionDays(security, from, middle), ...actionDays(security, middle, to)]
}

/** Returns the dividend that is paid into the account. */
export function applyAction(holding: Holding, day: Day) {
  const { security } = holding
  const into = security.split?.day === day ? security.split.into : 1
  holding.quantity *= into
  const fall = security.ladder.priceAt(closeOn(security, day - 1)) - preCloseOn(security, day)
  const dividend =
    into === 1 ? cents(priceOf(fall, security).times(holding.quantity)) : cents(priceOf(0, security))
  holding.earned = holding.earned.plus(dividend)
  return dividend
}
