/*
 * Runs the alerts against the practice market, whose clock the tests move by hand, and a small
 * broker that only writes down what it is given. The market is shared by the tests, while the
 * alerts and both records are new for each. A test puts rules, lets watch step through market
 * time, and compares the moments and texts with what the tape says.
 */
import { beforeEach, expect, it } from 'vitest'
import type { StockAlertRule } from '../../src/net/records/alertRules'
import type { Broker, Notice } from '../broker/broker'
import { practiceUsers } from '../broker/users'
import { createMarket } from '../market/market'
import { readQuote } from '../market/quote'
import { sumUntil } from '../market/tape'
import { createAlerts } from './alerts'

const user = practiceUsers[0]!
const market = createMarket(() => 0)
const stock = market.find('hk', '00700')!
const { hours, ladder } = stock
/**
 * 02:00 UTC is 10:00 in Hong Kong, so dayAt falls on that trading day.
 */
const [morning, afternoon] = hours.stretches(hours.dayAt(Date.parse('2026-07-08T02:00Z')))
const [nextMorning] = hours.stretches(hours.dayAt(Date.parse('2026-07-09T02:00Z')))

let told: string[]
let notices: Partial<Notice>[]
let alerts: ReturnType<typeof createAlerts>
// The clock has to go back as well, for the test before may have left it days or months ahead.
beforeEach(() => {
  told = []
  notices = []
  // Just the two methods that alerts call. The text at index 2 is the English one.
  const broker = {
    messages: { add: (_: object, { content }: { content: string[] }) => told.push(content[2]!) },
    notify: (notice: Notice) => notices.push(notice),
  }
  alerts = createAlerts(market, broker as unknown as Broker)
  market.setClock(morning.opens + 60_000)
})

/**
 * Without other wishes a rule is on (status 1) and speaks once (notifyType 1).
 */
const rule = (part: Partial<StockAlertRule>) => ({
  ...{ stockMarket: 'hk', stockCode: '00700', notifyType: 1, status: 1 },
  ...part,
})
/** Looks every so many seconds, and tells at which moments the user heard something. */
function watch(until: number, seconds = 60): number[] {
  const moments: number[] = []
  while (market.now() < until) {
    // The last step is cut short so that the clock ends exactly at the given moment.
    market.setClock(Math.min(until, market.now() + seconds * 1000))
    const before = told.length
    alerts.watch()
    if (told.length > before) moments.push(market.now())
  }
  return moments
}

it('speaks when the price has been paid, be it for a moment, and once only', () => {
  const day = hours.dayAt(morning.opens)
  const highest = sumUntil(stock, day)!.high
  // The tape counts in steps of the ladder: priceAt turns the step into price units, and the
  // division into the value that a user would enter.
  const ntfValue = ladder.priceAt(highest) / 10 ** stock.priceBase
  alerts.put(user, rule({ ntfType: 1, ntfValue }))
  const [moment, ...more] = watch(nextMorning.closes, 300)
  expect(more).toEqual([])
  expect(sumUntil(stock, day, moment)!.high).toBe(highest)
  // One step of watch is 300 seconds, so the look before this one had not yet seen the day's high.
  expect(sumUntil(stock, day, moment! - 300_000)!.high).toBeLessThan(highest)
  expect(told[0]).toContain(`(00700.HK): The price has risen to ${ntfValue.toFixed(3)}.`)
  expect(notices).toHaveLength(1)
  expect(alerts.rulesOf(user)[0]!.status).toBe(2)
})

it('speaks once a day, or each time that the figure has left and come again', () => {
  const { price } = readQuote(stock, market.now())
  const ntfValue = price / 10 ** stock.priceBase
  // Fallen to twice the present price holds at once and goes on holding, so the daily limit alone
  // decides: one message on each of two trading days.
  alerts.put(user, rule({ ntfType: 2, ntfValue: ntfValue * 2, notifyType: 2 }))
  expect(watch(nextMorning.closes, 600)).toHaveLength(2)

  // Back to the minute at which the price was read, so that trading crosses the value to and fro.
  market.setClock(morning.opens + 60_000)
  alerts.remove(user, () => true)
  alerts.put(user, rule({ ntfType: 1, ntfValue, notifyType: 3 }))
  alerts.silence(user, true)
  const before = notices.length
  // Looks every 20 seconds, closer than the minute of quiet that the gaps below have to show.
  const moments = watch(morning.closes, 20)
  expect(moments.length).toBeGreaterThan(1)
  const gaps = moments.slice(1).map((moment, i) => moment - moments[i]!)
  expect(Math.min(...gaps)).toBeGreaterThanOrEqual(60_000)
  // A silenced user still gets messages in the inbox, which is how the moments were found, but no
  // notice.
  expect(notices).toHaveLength(before)
})

it('knows every kind of alert', () => {
  const values = {
    1: 0,
    2: 1e6,
    3: 0,
    4: 0,
    5: 0,
    6: 0,
    50: 1e5,
    51: 1e6,
    52: 0,
    53: 1e6,
    54: 1,
    55: 0,
    56: 1,
  }
  for (const [code, ntfValue] of Object.entries(values))
    alerts.put(user, rule({ ntfType: Number(code), ntfValue }))
  for (const formShowType of [11, 12, 13, 14, 15, 16, 17, 18]) alerts.put(user, rule({ formShowType }))
  watch(afternoon!.closes)
  // Steps of a day for 90 days, for papers and reports that the first day may not bring.
  watch(afternoon!.closes + 90 * 86_400_000, 86_400)
  const waiting = alerts.rulesOf(user).filter(({ status }) => status === 1)
  expect(waiting).toEqual([])
  // 13 figures and 8 events, each with a text of its own and told once.
  expect(new Set(told).size).toBe(21)
})

it.each([
  ['an unknown stock', { stockCode: 'none', ntfType: 1, ntfValue: 1 }, 806101],
  ['no value', { ntfType: 1 }, 806103],
  ['an unknown kind', { ntfType: 7, ntfValue: 1 }, 806103],
  ['an event twice', { formShowType: 15 }, 806104],
])('refuses %s', (_, part, code) => {
  alerts.put(user, rule({ formShowType: 15 }))
  expect(() => alerts.put(user, rule(part))).toThrow(expect.objectContaining({ code }))
  // The refused rule has left the list as it was, with just the first one in it.
  expect(alerts.rulesOf(user)).toHaveLength(1)
})
