/*
 * Checks the quote service from the outside, by the paths its clients call, and mostly by
 * comparing one answer with another: rankings with single quotes, sectors with their members,
 * lines with bars and trades. One market and one broker serve all tests. The market's clock reads
 * the variable `now`, which some tests move and which is set back before each test. Calls go
 * through `ask`, which speaks for a user with real-time rights unless it is handed another token.
 */
import { beforeEach, expect, it } from 'vitest'
import { createBroker } from '../broker/broker'
import { createMarket } from '../market/market'
import { quoteService } from '.'

/**
 * The market calls the function for the time whenever it needs it, so assigning to `now` moves the
 * market without building a new one.
 */
let now = 0
const market = createMarket(() => now)
const broker = createBroker({ deliver() {}, market })
const service = quoteService(market, broker)

const userOf = (quotes: string) => broker.users.find((one) => one.quotes === quotes)!
/** The token of a user with his rights on this device. */
function tokenOf(quotes: 'realTime' | 'delayed') {
  // The rights are claimed for the device before its token is asked for. As `ask` has this call as
  // a default argument, it runs again for each request made without a token.
  broker.quoteRights.claim(userOf(quotes), 'device', true)
  return broker.quoteRights.tokenFor(userOf(quotes), 'device')
}

// eslint-disable-next-line @typescript-eslint/no-explicit-any
type Reply = any
function ask(call: string, params: object = {}, token = tokenOf('realTime')): Reply {
  // Only a path that starts with `/api` gets the service's prefix. Full paths, such as those of
  // the search and the signals, have something else after the blank and pass unchanged.
  const path = call.replace(' /api', ' /quotes-dataservice-app/api') as keyof typeof service
  return service[path]!({
    params: { ...params },
    headers: { 'x-quotestoken': token, 'x-lang': '3' },
    host: '',
  })
}

/**
 * Passing undefined as the token lets the default of `ask` step in, so `props` can be given for
 * the real-time user too.
 */
const quote = (market: string, symbol: string, token?: string, props?: string[]) =>
  ask('POST /api/v3/detail', { ids: [{ market, symbol }], props }, token).list[0]

/**
 * 14:00 in Hong Kong, within the afternoon's trading, and 02:00 in New York.
 */
const NOON = Date.parse('2026-06-03T06:00:00Z')
beforeEach(() => void (now = NOON))

it('shows users without real-time rights the truth of 15 minutes ago', () => {
  const props = ['latestPrice', 'volume', 'level', 'latestTime']
  const delayed = quote('hk', '00700', tokenOf('delayed'), props)
  const latest = quote('hk', '00700', undefined, props)
  // Once the clock is back by a quarter of an hour, the real-time user has to see what the delayed
  // one saw before. Both earlier answers must therefore be fetched above this line.
  now -= 15 * 60_000
  const before = quote('hk', '00700', undefined, props)
  // If nothing had changed within the 15 minutes, the comparison below would prove nothing.
  expect(latest).not.toEqual(before)
  // The level tells the users' rights and differs on purpose, so it is made equal before the rows
  // are compared.
  expect({ ...delayed, level: 3 }).toEqual(before)
  expect([latest.level, delayed.level]).toEqual([3, 0])
  // The two extra keys are market and symbol, which come with every row.
  expect(Object.keys(latest)).toHaveLength(props.length + 2)
})

it('ranks whole markets, and tells how they have moved', () => {
  const rank = (query: object) =>
    ask('POST /api/v2-2/rank', {
      codelist: [{ market: 'us', code: 'US_ALL', from: 0, count: 300, ...query }],
    }).list[0].data
  // Code 1 sorts by the change in percent, and direction 1 puts the largest first, as the check on
  // `changes` expects.
  const { list, total, up, down, unchange, detail } = rank({ sorttype: 1, sortdirection: 1 })
  expect(total).toBe(6000)
  expect(up + down + unchange).toBe(total)
  // `detail` splits up only the stocks that moved. Those unchanged are in `total` but in none of
  // its counts.
  expect(detail.reduce((all: number, count: number) => all + count, 0)).toBe(up + down)
  const changes = list.map((row: Reply) => row.pctChng)
  expect(changes).toEqual([...changes].sort((a, b) => b - a))

  const cheapest = rank({ sorttype: 2, sortdirection: 0, from: 10, count: 2 }).list
  // Prices are whole numbers in units that may differ from row to row, so they are turned into
  // money before they are compared: 1234 with a base of 2 is 12.34.
  const prices = cheapest.map((row: Reply) => row.latestPrice / 10 ** row.priceBase)
  expect(prices[0]).toBeLessThanOrEqual(prices[1])
  expect(quote('us', cheapest[0].secuCode)).toMatchObject({
    latestPrice: cheapest[0].latestPrice,
    volume: cheapest[0].volume,
    mktCap: cheapest[0].totalMarketValue,
  })

  // In the US it is two in the morning.
  const nights = rank({ code: 'USNIG_ALL', session: 4, sorttype: 5, count: 3 }).nightList
  // At night the regular price stands still, so `mid` has to repeat the price of `night` while the
  // night's own turnover grows.
  expect(
    nights.map(({ mid, night }: Reply) => mid.latestPrice === night.latestPrice && night.turnover > 0),
  ).toEqual([true, true, true])

  const sectors = rank({ market: 'hs', code: 'INDUSTRY_ALL' }).list
  const members = rank({ market: 'hs', code: sectors[0].kqCode })
  // A sector's row counts risers and fallers by itself. Its list of members must come to the same
  // numbers, and its leader must be the first of them in the default order.
  expect([sectors[0].rise, sectors[0].fall]).toEqual([members.up, members.down])
  expect(sectors[0].leadStock.secuCode).toBe(members.list[0].secuCode)
  const index = quote('hk', 'HSI')
  // The index has 80 members, and each counts as up, unchanged or down.
  expect(index.up + index.unchange + index.down).toBe(80)
})

it('leads from every sector of its directories to the members', () => {
  const list = (market: string, code: string) =>
    ask('POST /api/v2-2/rank', { codelist: [{ market, code }] }).list[0].data
  const read = (path: keyof typeof service): Reply => service[path]!({ params: {}, headers: {}, host: '' })
  // Flattens the groups of a directory and asks for the number of members of each sector. The
  // codes there carry two characters in front that the ranking does not want, hence `slice(2)`.
  const sizesOf = (market: string, { map }: Reply, field: string): number[] =>
    Object.values<Reply[]>(map)
      .flat()
      .map((sector) => list(market, sector[field].slice(2)).total)

  const industries = read('GET /news-basicinfo/api/v1/industrycategory/stocknum').en
  for (const [market, directory, whole] of [
    ['hk', industries.hk, 'HK_ALL'],
    ['us', industries.us, 'US_ALL'],
    ['sg', industries.sg, 'SG_ALL'],
    ['hs', industries.a, 'HS_ALL'],
  ])
    // Each stock has one industry.
    expect(sizesOf(market, directory, 'industry_code_kq').reduce((sum, size) => sum + size)).toBe(
      list(market, whole).total,
    )

  const concepts = read('GET /quotes-basic-service/api/v1/conception-stocknum').en.a
  // The smallest size stands for all: if it is above 0, no concept leads to an empty list.
  expect(Math.min(...sizesOf('hs', concepts, 'conception_code_kq'))).toBeGreaterThan(0)

  // Here the way goes down two steps, from a group to its industries and from these to their
  // members. The group's own list must be as long as those of its industries together, so no
  // member is counted twice.
  for (const group of list('us', 'HOTETFFIRST_ALL').list) {
    const sizes = list('us', `HOTETFSECOND_${group.secuCode}`).list.map(
      (industry: Reply) => list('us', `HOTETFSECONDCONS_${industry.secuCode}`).total,
    )
    expect(list('us', `HOTETFFIRSTCONS_${group.secuCode}`).total).toBe(
      sizes.reduce((sum: number, size: number) => sum + size),
    )
  }
})

it('lists warrants by their terms', () => {
  const list = (query: object) =>
    ask('POST /api/v2/warrants', { market: 'hk', from: 0, count: 3000, ...query }).warrants
  const bulls = list({
    security_code: 'HSI',
    filter: { type: 3, premium: { low: 0, up: 300 } },
    sort_type: 15,
  })
  expect(bulls.length).toBeGreaterThan(0)
  // The quote counts in hundredths, the terms of the warrants in ten-thousandths, so both are
  // brought to points first. With the index at 25000 and a call price of 24000, the distance is 1
  // - 0.96, told as 400.
  const index = quote('hk', 'HSI').latestPrice / 100
  for (const { code, call_price, to_call_price, premium } of bulls) {
    expect(premium).toBeLessThan(300)
    expect(to_call_price).toBe(Math.round((1 - call_price / 10_000 / index) * 10_000))
    // A bull is called once the index falls to its call price. With a distance of zero or less it
    // can't be trading any more, which `trdStatus` tells as 1.
    if (to_call_price <= 0) expect(quote('hk', code).trdStatus).toBe(1)
  }
  expect(list({ filter: { moneyness: 1 } }).every(({ moneyness }: Reply) => moneyness >= 0)).toBe(true)

  // Calls rise with their stock.
  const calls: Reply[] = list({ security_code: '00700', filter: { type: 1 } })
  // Only the sum of all changes has to point the way of the stock, so a single call may stand
  // still.
  const change = calls.reduce((sum, { code }) => sum + quote('hk', code).netchng, 0)
  expect(Math.sign(change)).toBe(Math.sign(quote('hk', '00700').netchng))
})

it('makes option chains around the price of the stock', () => {
  const stock = { market: 'us', code: 'AAPL' }
  const find = (call: string, params = {}) => ask(call, { ...stock, ...params })
  const { maturityDate } = find('GET /api/v1/optiondate').list[3]
  const price = quote('us', 'AAPL').latestPrice / 100
  // Query values arrive as text, so count and price are passed as strings here. The chain of six
  // strikes has to lie around the given price, with the first below it and the last above.
  const chain = find('GET /api/v2/optionchain', { maturityDate, count: '6', nextPageBegin: String(price) })
  const strikes = chain.rowList.map((row: Reply) => row.strikePrice / 10 ** chain.priceBase)
  expect(strikes).toHaveLength(6)
  expect([strikes[0] < price, strikes[5] > price]).toEqual([true, true])

  const { callData, putData } = chain.rowList[2]
  // The deltas of a call and a put with the same terms lie 1 apart, which is 10,000 here: 5500 and
  // -4500, for example. Each is rounded by itself, so a difference of one is let through.
  expect(Math.abs(callData.delta - putData.delta - 10_000)).toBeLessThan(2)
  expect(quote('usoption', callData.code)).toMatchObject({
    latestPrice: callData.latestPrice,
    type2: 504,
    callPutFlag: 1,
    expDate: maturityDate,
    underlingSec: { market: 'us', symbol: 'AAPL' },
    strikePrice: strikes[2] * 100,
  })
})

it('draws the line, the bars, the trades and the flow of the same day', () => {
  const stock = { market: 'hk', symbol: '00700' }
  const row = quote('hk', '00700')
  const { data, days } = ask('GET /api/v3-1/timesharing', { ...stock, days: '5' })
  const points = data[4].list[0].list
  const sum = (list: Reply[], field: string) => list.reduce((all, one) => all + one[field], 0)
  // Index 4 is today and index 3 the last full day. A full day in Hong Kong has 151 minutes from
  // 09:30 to 12:00 and 181 from 13:00 to 16:00, both ends counted, which makes 332.
  expect([days, data.length, data[3].list[0].list.length]).toEqual([5, 5, 332])
  expect(points.at(-1)).toMatchObject({ price: row.latestPrice, avg: row.avg, pctchng: row.pctchng })
  // Each point holds the trade of its own minute, not a running total, so the points add up to the
  // volume and amount of the day.
  expect([sum(points, 'volume'), sum(points, 'amount')]).toEqual([row.volume, row.amount])

  const bars = (params: object) =>
    ask('GET /api/v3/kline', { ...stock, type: '7', direction: '1', count: '30', ...params }).list
  const newest = bars({})
  expect(newest.at(-1)).toMatchObject({ close: row.latestPrice, high: row.high, volume: row.volume })
  // The bar asked for as the start belongs to the answer and closes it, so two pages fetched this
  // way share one bar.
  expect(bars({ start: String(newest[0].latestTime) }).at(-1)).toEqual(newest[0])
  const [oldest] = bars({ count: '1000' })
  expect(oldest.avg).toBeGreaterThanOrEqual(oldest.low)
  expect(oldest.avg).toBeLessThanOrEqual(oldest.high)

  const page = (pageCtx: object) => ask('POST /api/v3-1/tick', { id: stock, count: 100, pageCtx })
  const [first, second] = [page({ seq: 0 }), page(page({ seq: 0 }).nextPageCtx)]
  const numbers = [...first.list, ...second.list].map(({ id }) => id)
  // Ids fall by exactly one from trade to trade. This holds across the seam of the two pages as
  // well, so nothing is repeated or skipped there.
  expect(numbers).toEqual(numbers.map((_, i) => numbers[0] - i))
  expect(first.list[0]).toMatchObject({ price: row.latestPrice, time: row.latestTime })

  const statistic = ask('GET /api/v1/statistic', stock)
  expect(statistic.totalTradeVol).toBe(row.volume)
  expect(sum(statistic.priceData, 'volume')).toBe(row.volume)

  const flow = ask('GET /api/v2/mincapflow', { id: 'hk00700' })
  const trend = ask('GET /api/v2-2/capflow', { id: 'hk00700' }).list
  expect(flow.in - flow.out).toBe(flow.netin)
  expect(trend[0].netin).toBe(flow.netin)
})

it('follows New York through its sessions', () => {
  // Moves the clock, then reads the quote and the line of the day. Session 0 gives all parts of
  // the day so far, 2 the part before the opening and 3 the part after the close. A part that has
  // not begun is missing, hence the optional access.
  const open = (time: string) => {
    now = Date.parse(time)
    const line = (session: number) =>
      ask('GET /api/v3-1/timesharing', { market: 'us', symbol: 'AAPL', session }).data[0].list
    return {
      row: quote('us', 'AAPL'),
      types: line(0).map(({ type }: Reply) => type),
      before: line(2)[0]?.list.length,
      after: line(3)[0]?.list,
    }
  }
  // 08:00 in New York, in summer and in winter.
  for (const time of ['2026-07-08T12:00:30Z', '2026-12-02T13:00:30Z']) {
    const { row, types, before } = open(time)
    expect(row.msInfo.status).toBe(31)
    expect(row.sQuote.latestPrice).toBeGreaterThan(0)
    // From 04:00 to 08:00 there are 240 minutes, and with both ends counted 241 points.
    expect([types, before]).toEqual([[4], 241])
  }
  // At 14:00 in New York the regular session runs, so there is no quote beside the main one.
  expect(open('2026-07-08T18:00:00Z')).toMatchObject({ row: { sQuote: undefined }, types: [4, 0] })
  const evening = open('2026-07-08T22:00:00Z')
  expect(evening).toMatchObject({ row: { msInfo: { status: 32 } }, types: [4, 0, 5] })
  expect(evening.after.at(-1).netchng).toBe(evening.row.sQuote.netchng)
  // After Thanksgiving, trading ends at one.
  expect(open('2026-11-27T19:00:00Z')).toMatchObject({ row: { msInfo: { status: 32 } }, types: [4, 0, 6] })
})

it('finds securities by code, name and pinyin', () => {
  const find = (params: object) => ask('GET /quotes-search/api/v1/search', params).list
  expect(find({ q: '00700', mkts: 'hk,us' })[0]).toMatchObject({ market: 'hk', symbol: '00700', type1: 1 })
  const { name } = market.listings.get('sh600519')!
  // The three entries are the name in three languages or scripts. Only the first eight characters
  // of the last are typed, so the start of a name has to be enough.
  for (const typed of [name[0], name[1], name[2]!.slice(0, 8)])
    expect(find({ q: typed, mkts: 'sh,sz' }).map(({ symbol }: Reply) => symbol)).toContain('600519')
  // A code is found without its leading zeros, and the match that is exact but for them comes
  // first.
  expect(find({ q: '5', mkts: 'hk,sh' })[0].symbol).toBe('00005')
  expect(find({ q: '00700.HK' }).map(({ symbol }: Reply) => symbol)).toEqual(['00700'])
  // The initials, the sound of the first half of the name, and the whole sound all have to lead to
  // the index.
  for (const typed of ['hszs', 'hengsheng', 'hengshengzhishu'])
    expect(find({ q: typed })[0].symbol).toBe('HSI')
  expect(find({ q: 'a', excludeMkts: 'us', type1: '1' }).every(({ market }: Reply) => market !== 'us')).toBe(
    true,
  )
})

it('tells which stocks have moved much, page by page', () => {
  const list = (query: object): Reply[] => ask('POST /quotes-smart/api/v2/signal/list', query).list
  const all = list({ type: 0, subType: 0, count: 1000 })
  expect(all.length).toBeGreaterThan(5)
  // The number of the last signal received serves as the mark for the next page, and that signal
  // is not repeated: after index 2 come indexes 3 and 4.
  expect(list({ type: 0, subType: 0, count: 2, strSeqNum: all[2].strSeqNum })).toEqual(all.slice(3, 5))

  const { stockCode } = all[0]
  const mine = list({ type: 3, subType: 5, count: 1000, stockList: [stockCode] })
  expect(mine).toEqual(all.filter((signal) => signal.stockCode === stockCode))

  const { holdings } = broker.trading.bookOf(userOf('realTime').clients[0]!.accounts[0]!)
  const held = list({ type: 3, subType: 4, count: 1000 }).map((signal) => signal.stockCode)
  expect(held.length).toBeGreaterThan(0)
  // The signals may cover only part of what the user holds, but nothing else. The check for more
  // than none keeps an empty list from passing.
  expect([...holdings.keys()].map(({ id }) => id)).toEqual(expect.arrayContaining(held))
})
