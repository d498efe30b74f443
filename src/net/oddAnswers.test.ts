import type { AxiosAdapter, AxiosResponse } from 'axios'
import { describe, expect, it } from 'vitest'
import { scaled } from '../core/price'
import { brokerApi } from './calls/brokerApi'
import type { RequestConfig } from './http/httpClient'

import { parsePush, readPushedRow } from './push/quotePush'
import { quoteApi } from './calls/quoteApi'
import { layQuote, type QuoteRow } from './records/quoteRow'
import { searchStocks } from './calls/searchStocks'
import { tradeApi } from './trade/tradeApi'

type AnyOperation = (params: object, config: RequestConfig) => Promise<unknown>

const api = { ...quoteApi, ...tradeApi, ...brokerApi, searchStocks }

function ask(name: keyof typeof api, data: unknown): Promise<unknown> {
  const body = JSON.stringify({ code: 0, data })
  const adapter: AxiosAdapter = async (config) =>
    ({ data: body, status: 200, headers: {}, config }) as AxiosResponse
  return (api[name] as AnyOperation)({}, { adapter })
}

const STOCK = { market: 'hk', symbol: '00001' }

describe('a figure without a value', () => {
  const held = {
    ...{ ...STOCK, name: 'One', priceBase: 3, latestPrice: scaled(5000), high: scaled(6000), volume: 100 },
    ...{ sQuote: { latestPrice: scaled(4000) }, pos: { cittThan: 1 } },
  } as QuoteRow

  it('has not changed in a push', () => {
    const stock = { latestPrice: null }
    const quoteData = { high: null, priceBase: null, volume: 200, option: null, stock }
    const quote = { id: { market: 3, code: '00001' }, quoteData, pos: null, sQuote: null }
    const body = JSON.stringify({ topic: 'q.rt', quote: [{ rt: { quote } }] })
    const row = readPushedRow(parsePush({ command: 3, body })!)!
    expect(layQuote(held, row)).toEqual({ ...held, volume: 200, _fetch_type: 'socket' })
  })

  it('is taken back by a snapshot, and nothing else', async () => {
    const row = { ...STOCK, high: null, priceBase: null, volume: 200, sQuote: null }
    const { list } = (await ask('quoteDetail', { list: [row] })) as { list: QuoteRow[] }
    expect(layQuote(held, list[0]!)).toEqual({ ...held, high: undefined, volume: 200, sQuote: undefined })
  })
})

it('reads the numbers of a push that come as text', () => {
  const data = { name: '360', greyFlag: '0', volume: '100', latestPrice: '--' }
  const quote = { id: { market: '3', code: '00001' }, quoteData: data, pos: { posData: [{ bidSize: '7' }] } }
  const push = parsePush({ command: 3, body: JSON.stringify({ topic: 'q.rt', quote: [{ rt: { quote } }] }) })!
  expect(readPushedRow(push)).toEqual({
    ...{ ...STOCK, _fetch_type: 'socket' },
    ...{ name: '360', greyFlag: 0, volume: 100, pos: { posData: [{ bidSize: 7 }] } },
  })
})

it('takes the row of a stock that nobody knows for no failure', async () => {
  const list = [{ market: 'hk', symbol: null }]
  expect(await ask('quoteDetail', { list })).toEqual({ list: [{ market: 'hk' }] })
})

it.each([null, {}, { list: null }])('takes %j for no notices, and not for a failure', async (answer) => {
  expect(await ask('getNoteMsg', answer)).toEqual({ list: [] })
})

it('keeps the places of the quotas of Stock Connect', async () => {
  const shanghai = { netTurnover: 1, posAmt: 2, thresholdAmount: 3, priceBase: 0 }
  expect(await ask('scm', { list: [null, shanghai] })).toEqual({ list: [{}, shanghai] })
})

it('takes a switch for what it says, in any form', async () => {
  const switches = { a: true, b: 1, c: '1', d: false, e: 0, f: '0', g: null }
  const read = { a: true, b: true, c: true, d: false, e: false, f: false, g: false }
  expect(await ask('listFunctions', { function: switches })).toMatchObject({ function: read })
})

it.each([
  { yes: [true, 1, 'true', '1'], read: true },
  { yes: [false, 0, 'false', '0', '', 'no', null, undefined, {}], read: false },
])('lets orders of the hosted edition go unasked only after a plain yes: $yes', async ({ yes, read }) => {
  for (const one of yes) {
    const answer = await ask('zvNeedTradePwd', { secreFree: one, amendment: one, orders: one })
    expect(answer).toEqual({ secreFree: read, amendment: read, orders: read })
  }
})

/** Numbers as text, and what goes by a number as one. */
const other = (data: unknown) =>
  JSON.parse(JSON.stringify(data), (_, part) => {
    if (typeof part === 'number') return String(part)
    return /^[1-9]\d*$/.test(part) ? Number(part) : part
  })

const point = { latestTime: 20260105093000000, price: 5000, volume: 100, amount: 500 }
const tick = { time: 20260105093000000, price: 5000, volume: 100, direction: 1 }
const fill = { tradeTime: '2026-01-05', price: 5, volume: 100 }
const rights = { hk: { productCode: 3, actionCode: '1' } }
const clients = [{ clientId: '11', clientName: 'One' }]

it.each<[keyof typeof api, object]>([
  [
    'quoteDetail',
    { list: [{ ...STOCK, name: '', greyFlag: 0, msInfo: { status: 3 }, pos: { cittThan: 1 } }] },
  ],
  ['getKlineData', { priceBase: 3, list: [point] }],
  ['timeSharingV31', { priceBase: 3, data: [{ list: [{ type: 6, list: [point] }] }] }],
  ['tickV31', { priceBase: 3, list: [tick] }],
  ['positionCost', { priceBase: 3, list: [{ tradeDay: 20260105000000000, column: [{ price: 1, vol: 2 }] }] }],
  ['queryOrderKline', { list: [{ list: [{ type: 0, content: { bought: [fill], sold: [] } }] }] }],
  [
    'stockOrderTodayList',
    [{ orderId: '12', market: 'HK', symbol: 'A', symbolName: 'B', status: 3, cancelFlag: 0 }],
  ],
  [
    'queryAssetDetail',
    { holdInfoList: [{ market: 'HK', symbol: 'A', symbolName: 'B', greyFlag: 0 }], cashDetailList: [] },
  ],
  ['newCheckPhone', { brokerId: '26', list: [{ userType: 0 }, { userType: 1 }] }],
  ['sendAccountResetPhoneCaptcha', { areaCode: '852', phoneNumber: '60000001' }],
  [
    'getCurrentUser',
    { uuid: '5', userType: 0, phoneNumber: '60000001', quotationInfos: rights, userClientInfolist: clients },
  ],
  ['searchStocks', { list: [{ ...STOCK, type1: 1, type2: 2, type3: 3 }] }],
])('reads %s in whichever form its numbers and ids come', async (name, data) => {
  expect(await ask(name, other(data))).toMatchObject(data)
})
