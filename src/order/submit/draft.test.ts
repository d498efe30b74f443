import { expect, it } from 'vitest'
import { EXCHANGE_TYPE } from '../../trade'
import { confirmationOf } from '../confirm/confirmLines'
import { requestOf, type Draft } from './draft'

const { HK, US, SH, USOP } = EXCHANGE_TYPE

const aDraft = (part: Partial<Draft> = {}): Draft => ({
  exchangeType: HK,
  stockCode: '00001',
  stockName: '<b>One</b>',
  entrustType: 0,
  entrustProp: 'LMT',
  entrustPrice: '12.5',
  conditionPrice: '11',
  stopPrice: '10',
  entrustAmount: 2000,
  sessionType: 'AB',
  orderType: 'DAY',
  validDate: '2026-12-31',
  priceGear: 1,
  currency: '港幣',
  money: '25000.00',
  isGrey: false,
  isShort: false,
  hasSession: false,
  quantities: {},
  ...part,
})

/** Each with some of what is sent, and of what the user reads before. */
it.each<[string, Partial<Draft>, object, string[]]>([
  [
    'a limit order',
    {},
    {
      entrustPrice: '12.5',
      entrustSide: 'B',
      market: 'HK',
      shortSell: 'N',
      tradePeriod: undefined,
      orderExpiryDate: null,
    },
    ['<b>One</b>(00001)', '買入(限價單)', '12.50港幣', '2,000股', '25,000.00港幣', '當日有效'],
  ],
  [
    'a sale at market',
    { entrustProp: 'MKT', entrustType: 1 },
    { entrustPrice: 0, entrustProp: 'MKT', entrustSide: 'S' },
    ['賣出(市價單)', '市價'],
  ],
  [
    'an auction order with a limit',
    { entrustProp: 'AL' },
    { entrustPrice: '12.5' },
    ['買入(競價限價單)', '12.50港幣'],
  ],
  ['one at auction', { entrustProp: 'AM' }, { entrustPrice: 0 }, ['買入(競價市價單)', '市價']],
  ['one on the grey market', { isGrey: true }, { tradePeriod: 'G' }, []],
  ['one for Shanghai', { exchangeType: SH }, { market: 'HGT' }, []],
  [
    'one for extended hours, until a date',
    { exchangeType: US, hasSession: true, orderType: 'GTD' },
    { tradePeriod: 'AB', orderExpiryDate: '2026-12-31' },
    ['允許', '2026-12-31'],
  ],
  ['one for the regular session', { exchangeType: US }, { tradePeriod: 'N' }, []],
  [
    'one for the night',
    { exchangeType: US, entrustProp: 'LMT-NIGHT' },
    { tradePeriod: 'NT', entrustProp: 'LMT' },
    ['買入(夜盤限價單)'],
  ],
  [
    'a short sale',
    { exchangeType: US, entrustType: 1, isShort: true },
    { shortSell: 'Y' },
    ['沽空賣出(限價單)'],
  ],
  ['options', { exchangeType: USOP }, { market: 'OP' }, ['00001', '<b>One</b>', '2,000張']],
  [
    'a buy beyond the cash',
    { quantities: { maxBuyQty: 1500 } },
    {},
    ['(孖展股數：500股)', '(孖展金額：6,250.00港幣)'],
  ],
  [
    'options beyond the cash',
    {
      exchangeType: USOP,
      entrustAmount: 3,
      entrustPrice: '1.25',
      money: '375.00',
      quantities: { maxBuyQty: 1 },
    },
    {},
    ['(孖展金額：250.00港幣)'],
  ],
])('sends what it shows: %s', (_, part, fields, texts) => {
  const draft = aDraft(part)
  expect(requestOf(draft).request).toMatchObject(fields)
  const { lines, tips } = confirmationOf(draft)
  expect(lines.flatMap(({ value, note }) => [value, note])).toEqual(expect.arrayContaining(texts))
  expect(!!tips).toBe(['MKT', 'AM'].includes(String(draft.entrustProp)))
})

it('sends what an order waits for, without what only a plain one has', () => {
  const oneWay = aDraft({ exchangeType: US, entrustProp: 40, entrustProp_sub: 'MKT' })
  const { request } = requestOf(oneWay)
  expect(request).toMatchObject({
    entrustPrice: 0,
    entrustProp: 'MKT',
    conditionType: 40,
    conditionPrice: '11',
  })
  expect(JSON.parse(JSON.stringify(request))).not.toHaveProperty('stopPrice')
  expect(request).not.toHaveProperty('shortSell')

  const twoWay = aDraft({ entrustProp: 33, entrustProp_sub: 'ELMT', entrustType: 1 })
  expect(requestOf(twoWay).request).toMatchObject({
    entrustPrice: '12.5',
    conditionType: 33,
    stopPrice: '10',
  })
  expect(confirmationOf(twoWay).lines.map(({ value }) => value)).toEqual(
    expect.arrayContaining(['雙向限價盤', '12.50港幣', '11.00港幣', '10.00港幣', '賣出(增強限價單)']),
  )
})
