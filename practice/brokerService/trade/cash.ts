/*
 * Moves cash between the accounts of one customer, and between currencies within one account. Each
 * has a call that shows what is possible and one that does it, and the latter needs trading to be
 * unlocked. Small readers turn the input into a currency, an amount or an account and throw a
 * refusal when they cannot; balances change only in deeds handed to act.
 */
import Decimal from 'decimal.js'
import type { ExchangeTerms, TransferAccount } from '../../../src/net/trade/transferApi'
import type { Broker } from '../../broker/broker'
import { refuse } from '../../broker/refusals'
import { loggedIn } from '../../broker/request'
import type { Session } from '../../broker/sessions'
import { exchange, leftToExchange, payIn, takeOut } from '../../broker/trading/cash'
import { withdrawable } from '../../broker/trading/funds'
import { rateOf } from '../../broker/trading/money'
import { refuseTrade } from '../../broker/trading/refusals'
import type { Currency } from '../../broker/users'
import type { Service } from '../../service'
import { fromBook, unlocked } from './desk'

/** By the numbers that cash services have for them. */
const moneyTypes: Currency[] = ['CNY', 'USD', 'HKD']

const readCurrency = (moneyType: unknown): Currency => {
  // The number is the position in the list: 0 is CNY, 1 is USD and 2 is HKD. A number such as 3
  // finds no entry and is refused.
  const currency = moneyTypes[Number(moneyType)]
  if (!currency) throw refuseTrade('noExchange')
  return currency
}

function readAmount(amount: unknown): Decimal {
  // Takes digits with an optional fraction and nothing else: 250.5 passes, while 1e3, -5 and .5
  // are refused before Decimal, which would accept them, sees them.
  if (!/^\d+(\.\d+)?$/.test(String(amount))) throw refuseTrade('badAmount')
  return new Decimal(String(amount))
}

function accountOf({ client }: Session, number: unknown) {
  // Only the client's own accounts are searched, so another customer's number is answered just
  // like one that does not exist.
  const account = client?.accounts.find(({ fundAccount }) => fundAccount === number)
  if (!account) throw refuse('unknownAccount')
  return account
}

/** Cash between a customer's accounts, and between currencies. */
export const cash = (broker: Broker): Service => ({
  'POST /api/cash-transfer/init-cash-transfer-page/v1': loggedIn(
    broker,
    ({ client }, { params }): { list: TransferAccount[] } => ({
      list: (client?.accounts ?? []).map((account) => ({
        fundAccount: account.fundAccount,
        accountType: account.accountType,
        withdrawBalance: withdrawable(broker.trading.bookOf(account), readCurrency(params.moneyType)).toFixed(
          2,
        ),
      })),
    }),
  ),
  'POST /api/cash-transfer/apply/v1': unlocked(broker, (_desk, { params }, session) => {
    const [from, to] = [accountOf(session, params.outAccountNo), accountOf(session, params.inAccountNo)]
    // The same number finds the same object twice, so comparing the objects is enough to refuse a
    // transfer from an account to itself.
    if (from === to) throw refuse('unknownAccount')
    const [currency, amount] = [readCurrency(params.moneyType), readAmount(params.amount)]
    // All input has been read by now, and the money is taken before it is paid in: when takeOut
    // refuses, the error ends the call and the other account gets nothing.
    broker.trading.act(from, (book) => takeOut(book, currency, amount))
    broker.trading.act(to, (book) => payIn(book, currency, amount))
  }),

  'POST /api/exchange-apply/init-currency-exchange-page/v1': fromBook(
    broker,
    ({ book }, { params }): ExchangeTerms => {
      const source = readCurrency(params.sourceCurrency)
      const target = readCurrency(params.targetCurrency)
      const left = leftToExchange(book, source)
      return {
        sourceCurrency: String(params.sourceCurrency),
        targetCurrency: String(params.targetCurrency),
        sourceAmount: '1',
        targetAmount: rateOf(source, target).toString(),
        withdrawBalance: withdrawable(book, source).toFixed(2),
        withdrawBalanceList: moneyTypes.map((currency, moneyType) => ({
          moneyType,
          withdrawBalance: withdrawable(book, currency).toFixed(2),
        })),
        minApplyAmount: '100',
        canApplyAmount: left.toFixed(2),
        // Nobody here has to agree to anything.
        approveAmount: left.plus(1).toFixed(2),
        ...{ accountStatus: 0, userStatus: 0, canApplyExchangeFlag: true, canApplyExchangeDateFlag: true },
        ...{ canTradeInHK: true, canTradeInUS: true },
      }
    },
  ),
  'POST /api/exchange-apply/apply/v1': unlocked(broker, ({ act }, { params }) => {
    // The currencies have other names here than in the call for the page, but the same numbers.
    const source = readCurrency(params.sourceMoneyType)
    const target = readCurrency(params.targetMoneyType)
    const amount = readAmount(params.amount)
    act((book) => exchange(book, source, target, amount))
  }),
})
