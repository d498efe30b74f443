/*
 * Serves an HTML form through which a customer subscribes to a new issue, changes the subscription
 * or withdraws it. An entry page rewrites the address so that the stock code reaches the server,
 * GET draws the form with pageFor, and POST hands the fields to change. After success the browser
 * is sent to a fresh GET; after a refusal the page is drawn again with the message on top.
 * Session, lock and book are all held by the broker, so nothing is kept here between requests.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify'
import type { Text } from '../../src/core/texts/texts'
import type { Broker } from '../broker/broker'
import { refuse } from '../broker/refusals'
import type { Session } from '../broker/sessions'
import { withdrawable } from '../broker/trading/funds'
import { refuseTrade } from '../broker/trading/refusals'
import {
  cancelSubscription,
  findOpen,
  MOST_LOTS,
  subscribe,
  subscriptionCost,
} from '../broker/trading/subscriptions'
import type { PracticeMarket } from '../market/market'
import type { NewIssue } from '../market/newIssues'
import { Refusal, textIn } from '../service'
import { findIssue } from './ipo'
import { timeText } from './trade/orderRecords'
import { escape, HOST, htmlPage, languageOfPage, sessionOf } from './webPage'

/**
 * Fields may be absent: the password input is drawn only while trading is locked, and withdraw
 * arrives only when its own button sends the form.
 */
type Form = Record<'quantity' | 'password' | 'withdraw', string | undefined>

const PAGE = '/acct/ecm/subscription-information'

/** The page on which a customer subscribes to a new issue, asks for more or fewer shares, or withdraws. */
export const subscriptionPage =
  (broker: Broker, market: PracticeMarket) => async (server: FastifyInstance) => {
    const constraints = { host: HOST }

    /** Which issue is meant stands behind the "#", which no server sees. */
    server.get('/acct/ecm/index.html', { constraints }, (_request, reply) =>
      reply
        .type('text/html')
        .send(
          `<!doctype html><script>location.replace('${PAGE}?' + [location.search.slice(1), location.hash.split('?')[1]].join('&'))</script>`,
        ),
    )

    server.get<{ Querystring: { stockCode: string } }>(PAGE, { constraints }, (request, reply) =>
      reply.type('text/html').send(pageFor(request, request.query.stockCode)),
    )

    server.post<{ Querystring: { stockCode: string }; Body: Form }>(
      PAGE,
      { constraints },
      (request, reply) => {
        const { query, body, url } = request
        try {
          change(sessionOf(broker, request), findIssue(market, query.stockCode), body)
        } catch (error) {
          // Only a refusal carries a message meant for the customer and becomes an alert; any
          // other error goes on to the server's own handling.
          if (!(error instanceof Refusal)) throw error
          return reply.type('text/html').send(pageFor(request, query.stockCode, error.msg))
        }
        // A page that is loaded again must not send the form again.
        return reply.redirect(url, 303)
      },
    )

    function change(session: Session | undefined, issue: NewIssue, { quantity, password, withdraw }: Form) {
      if (!session) throw refuse('notLoggedIn')
      const { account, user } = session
      if (!account) throw refuseTrade('noAccount')
      const { tradeAccess } = broker
      if (!tradeAccess.isUnlocked(session)) {
        // The result is not looked at, so a wrong password has to throw here to keep the session
        // from being unlocked below. The unlocking comes before the subscription and is not undone
        // when the book refuses that.
        tradeAccess.checkPassword(user, password ?? '')
        tradeAccess.unlock(session)
      }
      // Withdrawing goes first because the select belongs to the same form and sends its value
      // with either button: quantity 200 together with withdraw 1 cancels and does not subscribe
      // to 200 shares. A missing quantity reaches subscribe as NaN.
      broker.trading.act(account, (book) =>
        withdraw ? cancelSubscription(book, issue) : subscribe(book, issue, Number(quantity)),
      )
    }

    function pageFor(request: FastifyRequest, symbol: string, alert?: string | Text): string {
      const language = languageOfPage(request)
      const t = (text: string | Text) => escape(textIn(text, language))
      const session = sessionOf(broker, request)
      const issue = market.find('hk', symbol)?.issue
      // A missing session, a session without an account and a symbol without a new issue all get
      // the same short page, so the code below can rely on both account and issue.
      if (!session?.account || !issue) return htmlPage(textIn(texts.title, language), t(texts.nothing))

      const { share, closes } = issue
      const book = broker.trading.bookOf(session.account)
      // The open subscription, if there is one, shapes the form: its quantity is preselected, the
      // button says change instead of subscribe, and the withdraw button appears.
      const held = findOpen(book, issue)
      const options = LOTS.map((lots) => {
        // The form sends shares, not lots: with 200 shares to a lot, the entry for 5 lots has the
        // value 1000.
        const quantity = lots * share.lot
        const mark = quantity === held?.quantity ? 'selected' : ''
        return `<option value="${quantity}" ${mark}>${quantity} - HKD ${subscriptionCost(issue, quantity).toFixed(2)}`
      })
      const rows = [
        [texts.account, session.account.fundAccount],
        [texts.cash, `HKD ${withdrawable(book, 'HKD').toFixed(2)}`],
        [texts.until, timeText(closes)],
        [texts.applied, held ? `${held.quantity} - HKD ${held.amount.toFixed(2)}` : '--'],
      ] as const
      const password = `<label>${t(texts.password)}<input name="password" type="password" required></label>`
      return htmlPage(
        `${textIn(share.name, language)} (${share.symbol})`,
        `${alert ? `<p role="alert">${t(alert)}</p>` : ''}
<table>${rows.map(([name, value]) => `<tr><th>${t(name)}<td>${escape(value)}`).join('')}</table>
<form method="post">
<label>${t(texts.quantity)}<select name="quantity">${options.join('')}</select></label>
${broker.tradeAccess.isUnlocked(session) ? '' : password}
<button>${t(held ? texts.change : texts.subscribe)}</button>
${held ? `<button name="withdraw" value="1">${t(texts.withdraw)}</button>` : ''}
</form>`,
      )
    }
  }

/**
 * Counted in lots. The last entry is the limit from the subscription code itself, so the list
 * follows when that limit changes.
 */
const LOTS = [1, 2, 3, 5, 10, 20, 50, 100, 200, 500, MOST_LOTS]

const texts = {
  title: ['新股认购', '新股認購', 'IPO subscription'],
  nothing: [
    '请先登录，或该新股不存在',
    '請先登錄，或該新股不存在',
    'You are not logged in, or there is no such issue',
  ],
  account: ['资金账号', '資金賬號', 'Fund account'],
  cash: ['可用现金', '可用現金', 'Available cash'],
  until: ['认购截止', '認購截止', 'Subscription ends'],
  applied: ['已申购', '已申購', 'Applied for'],
  quantity: ['认购股数', '認購股數', 'Shares'],
  password: ['交易密码', '交易密碼', 'Trade password'],
  subscribe: ['确认认购', '確認認購', 'Subscribe'],
  change: ['更改申购', '更改申購', 'Change'],
  withdraw: ['撤回申购', '撤回申購', 'Withdraw'],
} satisfies Record<string, Text>
