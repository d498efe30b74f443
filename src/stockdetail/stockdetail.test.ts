/*
 * Checks what the detail view of a stock shows: its tabs by kind of security, its panels by the
 * user's quote rights, and the notice about expiring index options. The panels read their rights
 * and switches from the shared `$bus`, which is set up afresh before each test.
 */
import { beforeEach, expect, it } from 'vitest'
import { $bus } from '../core/session/bus'
import type { QuoteRow } from '../net/records/quoteRow'
import { expiryNotice } from './expiryNotice'
import { detailTabs } from './securityTabs'
import { visiblePanels } from './visiblePanels'

type Row = Partial<QuoteRow>

// The numbers are those of `DetailTab`, in the order in which the tabs appear. The two funds
// differ only in their market: Singapore adds finance.
it.each<[string, Row, number[]]>([
  ['Hong Kong stock', { market: 'hk', type1: 1, type3: 10104 }, [1, 2, 3, 4, 5]],
  ['US stock', { market: 'us', type1: 1 }, [1, 2, 3, 4]],
  ['index', { market: 'hk', type1: 6 }, [1]],
  ['bull or bear contract', { market: 'hk', type1: 5, type3: 50103 }, [1, 2, 4]],
  ['fund', { market: 'us', type1: 2, type3: 20102 }, [1, 2]],
  ['Singapore fund', { market: 'sg', type1: 2, type3: 20102 }, [1, 2, 3]],
  ['option', { market: 'usoption', type1: 5, type3: 50401 }, [1]],
])('has the tabs that tell something: %s', (_, quote, tabs) => {
  expect(detailTabs(quote).map(({ gid }) => gid)).toEqual(tabs)
})

// The cases below write their own rights into `$bus`, so without this reset one case would decide
// the next.
beforeEach(() => {
  Object.assign($bus, { hkQuoteLevel: 3, usQuoteLevel: 2, usaNationQuoteLevel: 0, usArcaQuoteLevel: 0 })
  // The depth panels need this switch besides the rights; without it neither `depth` nor
  // `depthGuide` could appear.
  $bus.fucCfgData = { function: { stock_arcabook: true }, extendData: {} }
})

const hkStock: Row = { market: 'hk', type1: 1, level: 3 }
const usStock: Row = { market: 'us', type1: 1, level: 2 }

// Each case lays its rights over the defaults above. `level` belongs to the quote and the rest to
// the user, so a US stock at level 0 asks for an upgrade only when the user has no real-time
// rights either.
it.each<[string, Row, Partial<typeof $bus>, string]>([
  ['Hong Kong, real time', hkStock, {}, 'order orderEconomic tradeDetail'],
  ['Hong Kong, basic', { ...hkStock, level: 1 }, { hkQuoteLevel: 1 }, 'levelUpGrade'],
  ['grey market', { ...hkStock, greyFlag: 1 }, { hkQuoteLevel: 0 }, 'order tradeDetail'],
  ['Hong Kong index', { ...hkStock, type1: 6 }, {}, 'order stocks'],
  ['index without an order book', { ...hkStock, type1: 6 }, { hkQuoteLevel: 0 }, 'stocks'],
  ['US, real time', usStock, {}, 'order depthGuide tradeDetail'],
  ['US with depth', usStock, { usArcaQuoteLevel: 2 }, 'order depth tradeDetail'],
  ['US without rights', { ...usStock, level: 0 }, { usQuoteLevel: 0 }, 'levelUpGrade'],
  ['US, late in spite of rights', { ...usStock, level: 0 }, {}, 'tradeDetail'],
  ['mainland', { market: 'sh', type1: 1 }, {}, 'order tradeDetail'],
])('shows what the user has quotes for: %s', (_, quote, rights, expected) => {
  Object.assign($bus, rights)
  // The buttons depend on the environment and on whether the security is traded, not on quote
  // rights, so they are left out.
  const { buttons: _buttons, ...panels } = visiblePanels(quote)
  const shown = Object.entries(panels).filter(([, isShown]) => isShown)
  // The names come in the order of the keys that `visiblePanels` returns, so moving a key there
  // breaks these strings.
  expect(shown.map(([name]) => name).join(' ')).toBe(expected)
})

it('warns of the last days of options on indices', () => {
  const noticeAt = (remainingTime: number, symbol = 'SPX') =>
    visiblePanels({ market: 'usoption', optionSymbol: { symbol }, remainingTime }).noticeBar
  // Both ends of the range from 0 to 7 days count. -1 is also what a quote without `remainingTime`
  // falls back to, and AAPL is not among the index options.
  expect([noticeAt(0), noticeAt(7), noticeAt(8), noticeAt(-1), noticeAt(3, 'AAPL')]).toEqual([
    true,
    true,
    false,
    false,
    false,
  ])
})

// The expected texts are the second of each triple, Traditional Chinese. SPX has no rule for cycle
// 1, so only the lead-in is left.
it.each([
  ['SPXW', 1, '據交易所規定，SPXW到期時將提前15分鐘收盤。若遇休市，將再次按假期安排提前或推遲。'],
  ['SPX', 1, '據交易所規定，'],
  [
    'DJX',
    2,
    '據交易所規定，DJX僅交易至到期日T-1，到期後按照到期日開盤價結算。若遇休市，將再次按假期安排提前。',
  ],
])('tells how long options on %s of cycle %i trade', (symbol, maturityPeriodType, notice) => {
  expect(expiryNotice({ optionSymbol: { symbol }, maturityPeriodType })).toBe(notice)
})
