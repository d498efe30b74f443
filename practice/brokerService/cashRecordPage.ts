/*
 * Serves an HTML page with two tables: what each currency holds, and the latest cash entries with
 * the balance after each. A request is resolved to a session, the session to a fund account, and
 * the account to its book, from which both tables are computed on every request. Without an
 * account the page only says that nobody is logged in. The page changes nothing in the book.
 */
import type { FastifyInstance } from 'fastify'
import type { Text } from '../../src/core/texts/texts'
import type { Broker } from '../broker/broker'
import { cashRecord } from '../broker/trading/cashRecord'
import { frozenIn, reservedIn, withdrawable } from '../broker/trading/funds'
import { currencies } from '../broker/trading/money'
import { textIn } from '../service'
import { timeText } from './trade/orderRecords'
import { HOST, htmlPage, languageOfPage, sessionOf } from './webPage'

/** So many entries are enough to follow what happened lately. */
const MOST = 100

/** The page on which a customer reads where his money went. */
export const cashRecordPage = (broker: Broker) => async (server: FastifyInstance) => {
  // The host constraint makes Fastify match this path on the page host only, so the same path on
  // another host does not end up here.
  server.get('/webapp/market/capital-flow.html', { constraints: { host: HOST } }, (request, reply) => {
    const t = (text: Text) => textIn(text, languageOfPage(request))
    // No session and a session without an account both give undefined here, and both lead to the
    // same notice below.
    const account = sessionOf(broker, request)?.account
    const page = (body: string) => reply.type('text/html').send(htmlPage(t(texts.title), body))
    if (!account) return page(t(texts.nobody))

    const book = broker.trading.bookOf(account)
    // Asks only for toNumber, so decimal amounts of any origin fit. 1234.5 becomes 1,234.50.
    const money = (amount: { toNumber(): number }) =>
      amount.toNumber().toLocaleString('en', { minimumFractionDigits: 2, maximumFractionDigits: 2 })
    // The first cell becomes the row's heading and the others right-aligned cells. Closing tags
    // are left out because HTML implies them when the next cell or row begins.
    const row = (...cells: string[]) => `<tr><th>${cells.join('<td align="right" nowrap>')}`
    // One row for each currency: the cash, the part on hold and the part that can be withdrawn. On
    // hold is the sum of the frozen and the reserved amounts. The order has to match the headings
    // given below.
    const purses = currencies.map((one) => {
      const held = frozenIn(book, one).plus(reservedIn(book, one))
      return row(one, ...[book.cash[one], held, withdrawable(book, one)].map(money))
    })
    // The cut keeps the first 100 entries, so it relies on cashRecord putting the newest first.
    // The time is cut to 16 characters, which turns 2026-07-06 09:00:00 into 2026-07-06 09:00.
    // Entries without a security show only their kind.
    const entries = cashRecord(book)
      .slice(0, MOST)
      .map(({ kind, time, security, currency, amount, balance }) =>
        row(
          `${timeText(time).slice(0, 16)}<br>${t(texts[kind])} ${security?.symbol ?? ''}`,
          `${currency}<br>${money(amount)}`,
          `<br>${money(balance)}`,
        ),
      )
    // The empty first cell stands above the column of row labels, so callers name only the columns
    // that hold amounts.
    const heads = (...names: Text[]) => row('', ...names.map(t))
    return page(`<p>${account.fundAccount}</p>
<table width="100%" style="font-size: 12px">${heads(texts.balance, texts.held, texts.withdrawable)}${purses.join('')}</table>
<hr>
<table width="100%" style="font-size: 12px">${heads(texts.amount, texts.balance)}${entries.join('')}</table>`)
  })
}

/**
 * Besides the headings, this holds one text for each kind of cash entry, looked up by texts[kind].
 * Because satisfies keeps the exact keys, a kind without a text is a type error rather than a gap
 * on the page.
 */
const texts = {
  title: ['资金流水', '資金記錄', 'Capital Flow'],
  nobody: ['请先登录', '請先登錄', 'You are not logged in'],
  balance: ['结余', '結餘', 'Balance'],
  held: ['冻结', '凍結', 'On hold'],
  withdrawable: ['可取', '可取', 'Withdrawable'],
  amount: ['金额', '金額', 'Amount'],
  allotted: ['新股中签', '新股中簽', 'IPO allotment'],
  bought: ['买入', '買入', 'Bought'],
  sold: ['卖出', '賣出', 'Sold'],
  dividend: ['股息', '股息', 'Dividend'],
  exchanged: ['货币兑换', '貨幣兌換', 'Currency exchange'],
  transferred: ['资金划转', '資金調撥', 'Transfer'],
} satisfies Record<string, Text>
