import type { AxiosAdapter, AxiosResponse } from 'axios'
import { describe, expect, it } from 'vitest'
import { scaled } from '../core/price'
import type { RequestConfig } from './httpClient'

import { parseBody } from './push/frames'
import { readPushedRow, type QuotePush } from './push/quotePush'
import { quoteApi } from './quoteApi'
import { layQuote, type QuoteRow } from './quoteRow'

type AnyOperation = (params: object, config: RequestConfig) => Promise<unknown>

const api = quoteApi

function ask(name: keyof typeof api, data: unknown): Promise<unknown> {
  const body = JSON.stringify({ code: 0, data })
  const adapter: AxiosAdapter = async (config) =>
    ({ data: body, status: 200, headers: {}, config }) as AxiosResponse
  return (api[name] as AnyOperation)({}, { adapter })
}

const STOCK = { market: 'hk', symbol: '00001' }

describe('a figure that is taken back goes, and nothing else', () => {
  const held = {
    ...{ ...STOCK, name: 'One', priceBase: 3, latestPrice: scaled(5000), high: scaled(6000), volume: 100 },
    ...{ sQuote: { latestPrice: scaled(4000) }, pos: { cittThan: 1 } },
  } as QuoteRow

  it('by push', () => {
    const quoteData = { high: null, priceBase: null, volume: 200, option: null }
    const quote = { id: { market: 3, code: '00001' }, quoteData, pos: null, sQuote: null }
    const body = JSON.stringify({ topic: 'q.rt', quote: [{ rt: { quote } }] })
    const row = readPushedRow(parseBody<QuotePush>({ command: 3, body })!)!
    expect(layQuote(held, row)).toEqual({ ...held, high: undefined, volume: 200, _fetch_type: 'socket' })
  })

  it('by snapshot', async () => {
    const row = { ...STOCK, high: null, priceBase: null, volume: 200, sQuote: null }
    const { list } = (await ask('quoteDetail', { list: [row] })) as { list: QuoteRow[] }
    expect(layQuote(held, list[0]!)).toEqual({ ...held, high: undefined, volume: 200, sQuote: undefined })
  })
})

it('keeps the places of the quotas of Stock Connect', async () => {
  const shanghai = { netTurnover: 1, posAmt: 2, thresholdAmount: 3, priceBase: 0 }
  expect(await ask('scm', { list: [null, shanghai] })).toEqual({ list: [{}, shanghai] })
})
