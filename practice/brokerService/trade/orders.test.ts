/*
 * Tests orders from the client's side, by requests to a running practice broker. All tests share
 * the server started in beforeAll, so each sets the clock first and then logs in; the order
 * matters because states, open hours and the lists of today depend on that clock. Answers of place
 * are compared by their code, while ask goes straight to the data. Newly placed orders are found
 * again as the first of today's list, which is newest first.
 */
import { afterAll, beforeAll, expect, it } from 'vitest'
import type { GreyStock } from '../../../src/core/settings/user'
import type { AssetDetailRecord } from '../../../src/net/trade/assetRecords'
import type { Page } from '../../../src/net/trade/orderApi'
import type { DealRecord, OrderRecord } from '../../../src/net/trade/orderRecords'
import { createDevice, encrypted, startPractice } from '../../testClient'

const ORDER = '/lumo-desk/api/order'

let practice: Awaited<ReturnType<typeof startPractice>>
// The void makes the hook resolve to nothing; vitest would take a returned function for a cleanup.
beforeAll(async () => void (practice = await startPractice()))
afterAll(() => practice.close())

const setClock = (time?: string) => createDevice(practice.port).post('/practice/clock', { time })

/**
 * Gives back the device with shortcuts for trading. With isUnlocked false the trade password is
 * left out, so that a test can see the refusal and call unlock itself.
 */
async function logIn(account: string, { isUnlocked = true } = {}) {
  const device = createDevice(practice.port)
  await device.post('/lumo-desk/api/user/login-security-account/v1', {
    account,
    password: encrypted('practice1'),
  })
  const unlock = () =>
    device.post('/lumo-desk/api/account/app-trade-login-2fa/v1', { appTraderPwd: encrypted('123456') })
  if (isUnlocked) await unlock()
  return {
    ...device,
    unlock,
    // Unless told otherwise this buys 100 of 00700 at the market. The given fields are spread last
    // and win, even when they are undefined.
    place: (order: object) =>
      device.post(`${ORDER}/stock-order-create/v1`, {
        ...{ entrustPrice: 0, entrustProp: 'MKT', entrustQty: 100, entrustSide: 'B', market: 'HK' },
        ...{ symbol: '00700', orderValidity: 'DAY', orderExpiryDate: null, shortSell: 'N' },
        ...order,
      }),
    // Drops code and message, so a refused request shows up only through its data. Use place or
    // post where the code matters.
    ask: async <Answer>(path: string, params: object = {}): Promise<Answer> =>
      (await device.post(`/lumo-desk/api${path}`, params)).data,
  }
}

it('buys at the book, and every list tells the same of it to the cent', async () => {
  // This is 11:00 on a Wednesday in Hong Kong, within trading hours, so a market order can fill at
  // once.
  await setClock('2026-07-08T03:00Z')
  const device = await logIn('800001')
  const before = await device.ask<AssetDetailRecord>('/query-asset-detail/v1', { currency: 'HKD' })
  // The account must hold the stock before the purchase too, or the comparison below has nothing
  // to start from.
  const held = (assets: AssetDetailRecord) => assets.holdInfoList!.find(({ symbol }) => symbol === '00700')!
  expect(await device.place({ entrustQty: 300 })).toEqual({ code: 0, msg: '', data: null })

  const order = (await device.ask<OrderRecord[]>('/order/stock-order-today-list/v1', { market: 'HK' }))[0]!
  expect(order).toMatchObject({ status: 29, statusName: 'Filled', businessQty: 300, modifyFlag: 0 })
  const deal = (await device.ask<DealRecord[]>('/order/stock-order-today-business/v1'))[0]!
  const detail = await device.ask('/order/query-order-detail/v1', { orderId: order.orderId })
  expect(deal).toMatchObject({ symbol: '00700', businessQty: 300, businessAvgPrice: order.businessAvgPrice })
  expect(detail).toMatchObject({ businessAmount: deal.businessBalance, currency: 'HKD' })
  // With one row a page, the filled order must be the very newest in the history. Status '0' asks
  // for filled and partly filled orders.
  const history = await device.ask('/order/query-his-order', {
    pageNum: 1,
    pageSize: 1,
    query: { status: '0' },
  })
  expect(history).toMatchObject({ list: [{ orderId: order.orderId }] })
  // The size is far above the default of 20, to see more than the first page. The times can be
  // compared as text, because they run from year to second with fixed widths.
  const { list: past } = await device.ask<Page<OrderRecord>>('/order/query-his-order', { pageSize: 500 })
  expect(past.filter(({ createTime, updateTime }) => updateTime < createTime)).toEqual([])

  const after = await device.ask<AssetDetailRecord>('/query-asset-detail/v1', { currency: 'HKD' })
  // The cash must fall by the net balance, which has the fee in it, and not by the bare amount.
  const paid = Number(before.cashBalance) - Number(after.cashBalance)
  expect(paid).toBeCloseTo(deal.businessNetBalance, 2)
  expect(Number(held(after).currentAmount)).toBe(Number(held(before).currentAmount) + 300)
  // Equal to the cent as text, so the purchases of the day in this stock consist of this deal
  // alone.
  expect(held(after).todayDeltaIn).toBe(deal.businessNetBalance.toFixed(2))

  // The same profit as the client's own formula gives.
  for (const {
    costPrice,
    currentAmount,
    multiplier,
    marketValue,
    clearProfit,
    holdingBalance,
  } of after.holdInfoList!) {
    // Gain on what is still held is market value less this cost; clearProfit adds what earlier
    // sales have brought.
    const cost = Number(costPrice) * Number(currentAmount) * Number(multiplier)
    expect(Number(marketValue) - cost + Number(clearProfit)).toBeCloseTo(Number(holdingBalance), 2)
  }
})

it('asks for the trade password, now and when the time is up, and doubts an order once', async () => {
  await setClock('2026-07-08T03:00Z')
  const device = await logIn('800014', { isUnlocked: false })
  // Never unlocked and unlocked too long ago are told apart by their codes: 100058 here, 409984
  // below.
  expect(await device.place({})).toMatchObject({ code: 100058 })
  await device.unlock()
  const unlockFor = (tradeUnlockTime: number) =>
    device.post('/lumo-desk/api/user/modify-user-config/v1', { tradeUnlockTime })
  // So short a time is over before the next request arrives.
  await unlockFor(1e-9)
  expect(await device.place({})).toMatchObject({ code: 409984 })
  // No second unlock follows: the longer time makes the earlier one count again.
  await unlockFor(480)
  const far = { entrustProp: 'ELMT', entrustPrice: '120', entrustQty: 100 }
  // The first try is doubted, the same order sent again goes through, and a third is doubted anew,
  // so one confirmation serves for one order only.
  expect(await device.place(far)).toMatchObject({ code: 407295 })
  expect(await device.place(far)).toMatchObject({ code: 0 })
  expect(await device.place(far)).toMatchObject({ code: 407295 })
  expect(await device.place({ entrustQty: 7000 })).toMatchObject({ code: 410207 })
})

// Each row changes only the named fields of the default order in place, so that the refusal stems
// from them. The third entry is read by the title alone.
it.each<[order: object, code: number, why: string]>([
  [{ entrustQty: 150 }, 409006, 'a broken lot'],
  [{ entrustQty: 1e7 }, 409008, 'more than the account can pay'],
  [{ entrustSide: 'S', entrustQty: 1e6 }, 409009, 'more than the account holds'],
  [{ entrustProp: 'ELMT', entrustPrice: '70.01' }, 409005, 'a price between two steps'],
  [{ entrustProp: 'ELMT', entrustPrice: 'free' }, 409005, 'a price that is no number'],
  [{ symbol: '99999' }, 409002, 'an unknown stock'],
  [{ market: 'US', symbol: 'AAPL', entrustProp: 'AM' }, 409003, 'an auction order in New York'],
  [
    { orderValidity: 'GTD', orderExpiryDate: '2026-01-01', entrustProp: 'LMT', entrustPrice: 70 },
    409007,
    'a date gone by',
  ],
])('refuses %o with %d: %s', async (order, code) => {
  await setClock('2026-07-08T03:00Z')
  const device = await logIn('800015')
  expect(await device.place(order)).toMatchObject({ code })
})

it('shows orders in every state, and attached ones only with the one that they stand on', async () => {
  await setClock('2026-07-08T03:00Z')
  const { ask } = await logIn('800023')
  const orders = await ask<OrderRecord[]>('/order/stock-order-today-list/v1')
  // Attached orders are collected from inside their main orders, the only place where they should
  // be found.
  const attached = orders.flatMap(({ additionalTodayEntrustList }) => additionalTodayEntrustList ?? [])
  expect(attached).toHaveLength(2)
  const ids = [...orders, ...attached].map(({ orderId }) => orderId)
  // An attached order that also stood in the main list would appear twice here and make the set
  // smaller.
  expect(new Set(ids).size).toBe(ids.length)
  // Sorting without a comparison goes by text, which for these numbers gives the same order as by
  // size. The 33 of orders that expired without a deal is not among them.
  expect([...new Set(orders.map(({ status }) => status))].sort()).toEqual([1, 10, 20, 28, 29, 30, 31])
})

it('opens the grey market to those who know its risks, for limit orders that stay as they are', async () => {
  // It is 17:00 in Hong Kong, after the regular session.
  await setClock('2026-07-08T09:00Z')
  const device = await logIn('800023')
  const { greyIpoInfoDTOS } = await device.ask<{ greyIpoInfoDTOS: GreyStock[] }>('/query-ipo-grey/v1')
  const order = {
    ...{ symbol: greyIpoInfoDTOS[0]!.stockCode, entrustProp: 'LMT', entrustPrice: 0.1, entrustQty: 20_000 },
    tradePeriod: 'G',
  }
  // The same order is sent before and after the signature, so only the confirmed risk can make the
  // difference.
  expect(await device.place(order)).toMatchObject({ code: 409012 })
  await device.post('/lumo-desk/api/user/hidden-risk-autograph/v1')
  expect(await device.place({ ...order, entrustProp: 'ELMT' })).toMatchObject({ code: 409003 })
  // The undefined period replaces the 'G' of the order, which then asks for regular trading and is
  // refused.
  expect(await device.place({ ...order, tradePeriod: undefined })).toMatchObject({ code: 409003 })
  expect(await device.place(order)).toMatchObject({ code: 0 })
  const [placed] = await device.ask<OrderRecord[]>('/order/stock-order-today-list/v1')
  expect(placed).toMatchObject({ tradePeriod: 'G', modifyFlag: 0, cancelFlag: 1 })
})

it('lets a waiting order be amended and cancelled, and a dead one no more', async () => {
  await setClock('2026-07-08T03:00Z')
  const device = await logIn('800016')
  // The price is low enough for the order to stay in the book unfilled, as the status of 10 below
  // confirms.
  await device.place({ entrustProp: 'ELMT', entrustPrice: '60', entrustQty: 200 })
  const newest = async () => (await device.ask<OrderRecord[]>('/order/stock-order-today-list/v1'))[0]!
  const { orderId, ...waiting } = await newest()
  expect(waiting).toMatchObject({ status: 10, modifyFlag: 1, cancelFlag: 1, entrustPrice: 60 })
  const limits = await device.ask('/order/stock-order-replace-max/v1', { orderId, entrustPrice: 60 })
  // Nothing is dealt yet, so the least quantity is 0 plus one lot of 100.
  expect(limits).toMatchObject({ entrustQty: 200, businessQty: 0, modifiedLowerQty: 100 })

  const amend = (terms: object) => device.post(`${ORDER}/stock-order-replace/v1`, { orderId, ...terms })
  expect(await amend({ entrustPrice: '61.05', entrustQty: 300 })).toMatchObject({ code: 0 })
  // The id stays the same, so the order is changed in place and not replaced by a new one.
  expect(await newest()).toMatchObject({ orderId, entrustPrice: 61.05, entrustQty: 300 })
  const cancel = () => device.post(`${ORDER}/stock-order-cancel/v1`, { orderId })
  expect(await cancel()).toMatchObject({ code: 0 })
  expect(await newest()).toMatchObject({ orderId, status: 30, cancelFlag: 0 })
  // Cancelling twice is an error and not silently accepted, and amending afterwards gives the same
  // code.
  expect(await cancel()).toMatchObject({ code: 409021 })
  expect(await amend({ entrustPrice: '62', entrustQty: 300 })).toMatchObject({ code: 409021 })
})
