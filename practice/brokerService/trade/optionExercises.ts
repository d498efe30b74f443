/*
 * Takes requests to exercise options, cancels them and pages through their records. Applying and
 * cancelling pass through unlocked and change the book inside act, while the page only reads the
 * book through fromBook. Records are built from the exercises in the book, newest first, then
 * filtered and only then cut into pages, so that the total counts what the filters leave.
 */
import type { Page } from '../../../src/net/trade/orderApi'
import type { ExerciseRecord } from '../../../src/net/trade/orderRecords'
import type { Broker } from '../../broker/broker'
import type { Exercise } from '../../broker/trading/exercise'
import { applyForExercise, cancelExercise } from '../../broker/trading/exercises'
import { exerciseCost } from '../../broker/trading/funds'
import { priceOf } from '../../broker/trading/prices'
import { refuseTrade } from '../../broker/trading/refusals'
import type { PracticeMarket } from '../../market/market'
import type { Service } from '../../service'
import { findSecurity, fromBook, unlocked } from './desk'
import { newestFirst, pageOf } from './lists'
import { dateText, timeText } from './orderRecords'

/**
 * Clients see these letters instead of the book's words, and filter by them too.
 */
const states = { waiting: 'W', declared: 'P', completed: 'D', cancelled: 'C' } as const

/** Turning options into shares before they end. */
export const optionExercises = (broker: Broker, market: PracticeMarket): Service => ({
  'POST /api/order/option-exercise-apply/v1': unlocked(broker, ({ act }, { params }) => {
    const option = findSecurity(market, params)
    // Refused before act is entered, so that the book is untouched when the security is no option.
    if (option.market !== 'usoption') throw refuseTrade('noExercise')
    act((book) => applyForExercise(book, option, Number(params.qty)))
  }),
  'POST /api/order/option-exercise-cancel/v1': unlocked(broker, ({ act }, { params }) =>
    act((book) => cancelExercise(book, params.orderId)),
  ),
  'POST /api/order/option-exercise-apply-page/v1': fromBook(
    broker,
    ({ book }, { params }): Page<ExerciseRecord> => {
      // Without a query every filter is undefined and lets all records pass.
      const { status, optionSide, stockCode } = (params.query ?? {}) as Record<string, string | undefined>
      // Turned into records before filtering, because the filters compare with finished fields:
      // 'W' matches the record's letter, not the state 'waiting'.
      const records = newestFirst(book.exercises).map(exerciseRecord)
      return pageOf(
        params,
        records.filter(
          (record) =>
            (!status || record.status === status) &&
            (!optionSide || record.optionSide === optionSide) &&
            (!stockCode || record.stockCode === stockCode),
        ),
        (record) => record,
      )
    },
  ),
})

function exerciseRecord({ orderId, option, quantity, placedAt, state }: Exercise): ExerciseRecord {
  const { underlying, strike, kind, expiry } = option.contract!
  // Only these two states still tie something up. An open put of 3 freezes 300 in frozenAmount, an
  // open call freezes 0 there, and a completed or cancelled exercise freezes nothing in either
  // field.
  const isOpen = state === 'waiting' || state === 'declared'
  return {
    orderId,
    tradeDate: timeText(placedAt).slice(0, 10),
    status: states[state],
    optionSide: kind === 'call' ? 'C' : 'P',
    symbol: option.symbol,
    qty: quantity,
    stockCode: underlying.symbol,
    exercisePrice: priceOf(strike, underlying).toNumber(),
    expireDate: dateText(expiry),
    frozenAmount: isOpen && kind === 'put' ? quantity * 100 : 0,
    frozenBalance: isOpen ? exerciseCost(option, quantity).toNumber() : 0,
  }
}
