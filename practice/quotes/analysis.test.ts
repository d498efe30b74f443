/*
 * Runs the quote service on a practice market whose time is the variable `now`, and checks that
 * figures reached by different calls agree. The ranking, the history of one broker, short selling
 * and the daily holdings are compared with each other, so a change to one calculation alone shows
 * up here.
 */
import { expect, it } from 'vitest'
import { createBroker } from '../broker/broker'
import { createMarket } from '../market/market'
import { quoteService } from '.'

/**
 * In Hong Kong this is 14:00, during the afternoon session. The market gets a function that reads
 * the variable, so a test that moves it moves the market too, also for the tests after it.
 */
let now = Date.parse('2026-06-03T06:00:00Z')
const market = createMarket(() => now)
const service = quoteService(market, createBroker({ deliver() {}, market }))

// eslint-disable-next-line @typescript-eslint/no-explicit-any
type Reply = any
/**
 * `params` is spread last, so a test can replace the default stock or page size.
 */
const ask = (path: string, params: object): Reply =>
  service[`GET /quotes-analysis-app/api/v1/${path}`]!({
    params: { market: 'hk', symbol: '00700', size: 60, ...params },
    headers: {},
    host: '',
  })

it('tells of each broker what its ranking says, and no more net trading than there was trading', () => {
  const { blist: holders, totalHoldRatio } = ask('broker/list', { type: 5 })
  expect(totalHoldRatio).toBeLessThan(10_000)
  const { list } = ask('broker/history', { brokerCode: holders[0].brokerCode })
  expect(list[0].holdRatio).toBe(holders[0].holdRatio)
  expect(list[0].holdVolume - list[1].holdVolume).toBe(list[0].changeVolume)

  const { blist, slist } = ask('broker/list', { type: 1 })
  const [{ volume, shortShares }] = ask('sellingratio', {}).list
  const bought = blist.reduce((all: number, { holdVolume }: Reply) => all + holdVolume, 0)
  expect(bought).toBeGreaterThan(0)
  expect(bought).toBeLessThan(volume)
  expect(slist[0].holdVolume).toBeLessThan(0)
  expect(shortShares).toBeLessThan(volume)
})

it('ranks what brokers have bought today so far', () => {
  const { blist } = ask('broker/list', { type: 0 })
  // It is now 15:00, still before the close at 16:00, so a larger part of the day's net buying
  // counts.
  now += 3_600_000
  const later = ask('broker/list', { type: 0 }).blist
  expect(later[0].brokerCode).toBe(blist[0].brokerCode)
  expect(later[0].holdVolume).toBeGreaterThan(blist[0].holdVolume)
})

it('pages through the days without a gap, and sums them up', () => {
  const first = ask('hshkconnratio/list', {})
  const second = ask('hshkconnratio/list', { nextPageRef: first.nextPageRef })
  const [last, next] = [first.list.at(-1), second.list[0]]
  expect(last.scmHoldings - next.scmHoldings).toBe(last.netPurchaseAmount)

  const { list: changes } = ask('hshkconnratio/change', {})
  const ofFive = first.list
    .slice(0, 5)
    .reduce((all: number, { netPurchaseAmount }: Reply) => all + netPurchaseAmount, 0)
  expect(changes[1]).toMatchObject({ dateType: 5, changeVolume: ofFive })
})
