/*
 * Adds up an account's cash and positions in one currency and breaks the cash down by currency.
 * The sums are done in Decimal, and money turns a result into text with two decimals only when the
 * answer is built, so rounding does not pile up. Totals are in the currency asked for, while
 * cashDetailList gives each balance in its own.
 */
import Decimal from 'decimal.js'
import type { AssetDetailRecord } from '../../../src/net/trade/assetRecords'
import type { Broker } from '../../broker/broker'
import {
  allPower,
  availableLoan,
  frozenIn,
  hasLoan,
  LOAN_LIMIT,
  reservedIn,
  withdrawable,
} from '../../broker/trading/funds'
import { convert, currencies, rateOf, sum, ZERO } from '../../broker/trading/money'
import type { Currency } from '../../broker/users'
import type { Service } from '../../service'
import { fromBook } from './desk'
import { positionsOf } from './positions'

const money = (amount: Decimal) => amount.toFixed(2)

/** What an account owns: cash, positions, and what can be done with them. */
export const assets = (broker: Broker): Service => ({
  'POST /api/query-asset-detail/v1': fromBook(broker, (reader, { params }): AssetDetailRecord => {
    const { book } = reader
    // An unknown or missing currency is not refused but answered in HKD.
    const currency = currencies.find((one) => one === params.currency) ?? 'HKD'
    // Takes an amount per currency and adds them up in the chosen one: 100 USD and 50 HKD, at 7.8
    // HKD to the dollar, make 830 in HKD.
    const inAll = (amountIn: (one: Currency) => Decimal) =>
      sum(currencies.map((one) => convert(amountIn(one), one, currency)))
    const positions = positionsOf(reader)
    const cash = inAll((one) => book.cash[one])
    // Reported alone as orderOnHoldBalance and again within frozenBalance, so adding those two
    // fields would count it twice.
    const onHold = inAll((one) => reservedIn(book, one))
    const value = sum(
      positions.map(({ marketValue, currency: from }) =>
        convert(new Decimal(marketValue), from as Currency, currency),
      ),
    )
    return {
      asset: money(cash.plus(value)),
      cashBalance: money(cash),
      purchasePower: money(allPower(book, currency)),
      ...(hasLoan(book) && {
        limitPurchasePower: money(cash.plus(convert(LOAN_LIMIT, 'HKD', currency))),
        limitLoan: money(convert(LOAN_LIMIT, 'HKD', currency)),
      }),
      creditAmount: money(availableLoan(book, currency)),
      frozenBalance: money(onHold.plus(inAll((one) => frozenIn(book, one)))),
      orderOnHoldBalance: money(onHold),
      cashDetailList: currencies.map((one) => ({
        currency: one,
        cashBalance: money(book.cash[one]),
        withDrawBalance: money(withdrawable(book, one)),
        onWayBalance: money(one === 'HKD' ? frozenIn(book, one) : ZERO),
      })),
      holdInfoList: positions,
      exchangeRateMap: Object.fromEntries(
        currencies
          .filter((one) => one !== currency)
          .map((one) => [one + currency, String(rateOf(one, currency))]),
      ),
    }
  }),
})
