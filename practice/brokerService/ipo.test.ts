/*
 * Follows a single new issue through four dates and checks in which of four lists it appears: open
 * offers, closed offers, the grey market and the ranking of new listings. The practice clock is
 * moved forward between the steps, so their order matters. At the end, the ranking itself is
 * checked for the newest listing and the one before it.
 */
import { afterAll, beforeAll, expect, it } from 'vitest'
import type { RankRow } from '../../src/net/records/rankRow'
import type { GreyStock } from '../../src/core/settings/user'
import { createDevice, startPractice } from '../testClient'

let practice: Awaited<ReturnType<typeof startPractice>>
beforeAll(async () => void (practice = await startPractice()))
afterAll(() => practice.close())

it('leads a new issue from the offer to the exchange, each day in its own list', async () => {
  const device = createDevice(practice.port)
  const codes = (list: GreyStock[]) => list.map(({ stockCode }) => stockCode)
  // Status 0 asks for offers still open, and 1 for those closed but not yet listed.
  const issues = async (status: 0 | 1) =>
    codes((await device.post('/lumo-desk/api/ipo-list/v1', { exchangeType: 'HK', status })).data)
  const grey = async () => codes((await device.post('/lumo-desk/api/query-ipo-grey/v1')).data.greyIpoInfoDTOS)
  const ranked = async (): Promise<RankRow[]> => {
    const query = { market: 'hk', code: 'NEW_ALL', sorttype: 22, sortdirection: 1, count: 200 }
    const { data } = await device.post('/quotes-dataservice-app/api/v2-2/rank', { codelist: [query] })
    return data.list[0].data.list
  }
  // Moves the clock, then tells for each list whether it holds the code, in the order open,
  // closed, grey, ranked. The clock must be awaited first, because building the array already
  // sends the requests.
  const placesOn = async (date: string, code: string) => {
    await device.post('/practice/clock', { time: `${date}T09:00Z` })
    const lists = [
      issues(0),
      issues(1),
      grey(),
      ranked().then((rows) => rows.map(({ secuCode }) => secuCode)),
    ]
    return (await Promise.all(lists)).map((list) => list.includes(code))
  }

  await device.post('/practice/clock', { time: '2026-07-06T09:00Z' })
  // The last open offer is followed. The dates below fit its timetable, so another choice of issue
  // would need other dates.
  const code = (await issues(0)).at(-1)!
  expect(await placesOn('2026-07-06', code)).toEqual([true, false, false, false])
  expect(await placesOn('2026-07-13', code)).toEqual([false, true, false, false])
  // Grey trading does not take an issue off the list of closed offers; it is in both until it is
  // listed.
  expect(await placesOn('2026-07-16', code)).toEqual([false, true, true, false])
  expect(await placesOn('2026-07-20', code)).toEqual([false, false, false, true])

  // The clock still stands at 20 July, the day on which the followed issue is listed.
  const [newest, before] = await ranked()
  // On its first day a share has no earlier day to add up, so the change since listing equals the
  // day's change, and there is no first-day close yet.
  expect(newest).toMatchObject({ listDays: 0, accuPctchng: newest!.pctChng })
  expect(newest).not.toHaveProperty('ipoDayClose')
  // Three days before Monday 20 July is Friday 17 July, so the previous close is also the close of
  // the first trading day.
  expect(before).toMatchObject({ listDays: 3, ipoDayClose: before!.prevClose })
})
