import { afterEach, expect, it } from 'vitest'
import { $bus } from '../core/session/bus'
import { $env } from '../core/environment/env'
import { UsSession } from '../core/session/usSession'
import type { QuoteRow } from '../net/records/quoteRow'
import { detailType, levelTips, marketMouseMove, stockType, stockTypeLabel } from './labels'
import { isDelayed, securityStatus, sessionOf } from './states'

type Row = Partial<QuoteRow>

it.each<[string, Row]>([
  ['港交所.主板.認股證', { exchange: 201, listSector: 1, type1: 5, type3: 50102 }],
  ['納斯達克.股票', { exchange: 301, type1: 1 }],
  ['道琼斯.指數', { exchange: 0, symbol: '.DJI', type1: 6 }],
  ['紐約期權交易所.期權', { exchange: 1000, type1: 5, type2: 504 }],
  ['上交所.科創板.股票', { exchange: 101, listSector: '12' as never, type1: 1 }],
])('says what a security is and where it trades: %s', (text, row) => {
  expect(marketMouseMove(row)).toBe(text)
})

it('names the links of Stock Connect', () => {
  expect([0, 12, 1, 2, 16].map((scmType) => stockType({ scmType }))).toEqual([
    undefined,
    '滬港通&深港通',
    '滬港通',
    '深港通',
    undefined,
  ])
  expect(stockTypeLabel({ scmType: 8 })).toBe('通')
})

afterEach(() => Object.assign($bus, { usQuoteLevelHighest: undefined, usArcaQuoteLevel: undefined }))

it.each<[Row, badge: string | undefined, tip: string | undefined]>([
  [{ market: 'us', type3: 60103, showLevel: 2 }, 'L0', '暂无权限'],
  [{ market: 'us', level: 0, showLevel: 1001 }, '參', expect.stringContaining('購買')],
  [{ market: 'us', showLevel: 2 }, 'L1', '納斯達克Basic'],
  [{ market: 'usoption', level: 0 }, '延', '期權實時行情'],
  [{ market: 'hk', level: 1 }, 'BMP', 'BMP行情'],
  [{ market: 'hk', level: 2 }, '--', '--'],
  [{ market: 'sh', level: 5 }, 'L1', 'Lv1基礎行情'],
  [{ market: 'sg', level: 1 }, undefined, '--'],
  [{ market: 'hkf', level: 1 }, undefined, undefined],
])('tells how a quote was had: %o', (row, badge, tip) => {
  expect([detailType(row, 0), levelTips(row, 0)]).toEqual([badge, tip])
})

it('tells the state of the stock before that of its market', () => {
  const msInfo = { status: 7, desc: 'x', statusDesc: [{ name: '甲' }, { name: '乙' }] }
  expect(securityStatus({ trdStatus: 1, msInfo }, true)).toBe('停牌')
  expect(securityStatus({ trdStatus: 7, msInfo }, true)).toBe('收盤價')
  expect(securityStatus({ msInfo })).toBe('乙')
  expect(securityStatus({ msInfo: { status: 7, desc: 'x', statusDesc: [] } })).toBe('x')
  expect($env.langType).toBe('2')
})

it('counts a quote for reference as live', () => {
  expect([
    isDelayed({ level: 0 }),
    isDelayed({ level: 0, showLevel: 1001 }),
    isDelayed({ level: 2 }),
  ]).toEqual([true, false, false])
})

it.each<[string, number, boolean, UsSession]>([
  ['us', 31, true, UsSession.PRE],
  ['us', 7, true, UsSession.AFTER],
  ['us', 31, false, UsSession.INTRADAY],
  ['us', 3, true, UsSession.INTRADAY],
  ['hk', 31, true, UsSession.INTRADAY],
])('knows the session: %s in state %i, extended quote %s', (market, status, hasQuote, session) => {
  expect(sessionOf({ market, msInfo: { status }, sQuote: hasQuote ? {} : undefined })).toBe(session)
})
