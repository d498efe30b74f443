/*
 * Checks that the company records tell the same story as the quotes, bars and accounts of the same
 * practice market. Each test fetches one fact by two or more routes and compares them, after
 * bringing both to one unit, since some replies carry scaled integers, some plain money and some
 * millions. Stocks for the special cases are searched in the listings by their properties, so the
 * tests fail if the market no longer has one.
 */
import { expect, it } from 'vitest'
import { createBroker } from '../broker/broker'
import { createMarket } from '../market/market'
import { quoteService } from '.'

/**
 * The time stands still here, which is what makes the expected years and dates below hold.
 */
const market = createMarket(() => Date.parse('2026-06-03T06:00:00Z'))
const service = quoteService(market, createBroker({ deliver() {}, market }))

// eslint-disable-next-line @typescript-eslint/no-explicit-any
type Reply = any
/**
 * Tests give the whole key, method included, as the paths belong to several services. The language
 * header brings the English texts that the split test expects.
 */
const ask = (call: string, params: object): Reply =>
  service[call as keyof typeof service]!({ params: { ...params }, headers: { 'x-lang': '3' }, host: '' })

it.each(['hk00700', 'usAAPL', 'sgD05', 'sh600519', 'sz300750'])(
  'the records of %s agree with each other and with its quote',
  (stock) => {
    const isMainland = /^s[hz]/.test(stock)
    const [code, symbol] = [stock.slice(0, 2), stock.slice(2)]
    const [row] = ask('POST /quotes-dataservice-app/api/v3/detail', { ids: [{ market: code, symbol }] }).list
    // Quotes carry prices as integers: with a `priceBase` of 3, an amount of 25.4 is sent as
    // 25,400. The accounts use plain money and are scaled up before comparing.
    const unit = 10 ** row.priceBase
    const a = isMainland ? 'a/' : ''

    const { list: years } = ask('GET /financial-service/api/v1/financeindicatorchart', { stock, quarter: 4 })
    // In June 2026 the newest full year with accounts is 2025, and the years run backwards from
    // there.
    expect(years.map(({ year }: Reply) => year)).toEqual([2025, 2024, 2023, 2022, 2021])
    expect(Math.abs(years[0].eps_annual * unit - row.eps)).toBeLessThan(1)

    const [income, balance, cash] = ['incomestatement', 'balancesheet', 'cashflow'].map((name) => ({
      newest: ask(`GET /financial-service/api/v2/${name}chart`, { stock, quarter: 4 }).list[0],
      brief: ask(`GET /financial-service/api/v1/${a}${name}${isMainland ? 'brief' : ''}`, {
        stock,
        quarter: 4,
      }),
    }))
    // The brief has fewer fields than the chart, so only what the brief tells has to match.
    for (const one of [income, balance, cash]) expect(one!.newest).toMatchObject(one!.brief.list)
    const { total_assets, total_liabilities, total_equity } = balance!.newest
    // Assets equal liabilities plus equity. Comparing the ratio with 1 makes the tolerance
    // independent of the company's size.
    expect((total_liabilities + total_equity) / total_assets).toBeCloseTo(1, 6)

    const { compinfo, list } = ask('GET /financial-service/api/v2/balancesheetlist', { stock, quarter: 4 })
    const { fin } = list[0]
    // The whole balance sheet names this field differently for mainland companies.
    expect(fin.total_assets ?? fin.tot_assets).toBeCloseTo(total_assets, 2)
    expect(compinfo.comp_type_code).toBe(isMainland ? 1 : undefined)

    const profile = ask(`GET /news-basicinfo/api/v1/${a}companyprofile`, { stock })
    const [half] = ask('GET /financial-service/api/v2/incomestatementchart', { stock, quarter: 2 }).list
    // Outside the mainland the chart gives revenue in millions, while the profile gives single
    // units of money.
    const sales = half.total_revenues * (isMainland ? 1 : 1e6)
    for (const rows of [profile.maincompbus, profile.maincomparea]) {
      const sum = rows.reduce(
        (all: number, one: Reply) => all + (one.business_income ?? one.operating_income),
        0,
      )
      expect(sum / sales).toBeCloseTo(1, 3)
    }
    // The mainland profile sends the sum ready-made; for the others the rows of the ten holders
    // are added up.
    const held = isMainland
      ? profile.holder.share_holding_rate
      : profile.toptenshareholders.reduce((all: number, { proportion }: Reply) => all + proportion, 0)
    expect(held).toBeGreaterThan(0)
    expect(held).toBeLessThan(100)
  },
)

it('tells no current assets of a mainland bank, whose whole balance sheet has none', () => {
  const bank = { stock: 'sh601915', quarter: 4 }
  const { list } = ask('GET /financial-service/api/v1/a/balancesheetbrief', bank)
  expect(list.total_assets).toBeGreaterThan(0)
  expect(list.total_current_assets).toBeUndefined()
  const whole = ask('GET /financial-service/api/v2/balancesheetlist', bank)
  // Type 2 marks the bank here, where the ordinary mainland companies above have type 1.
  expect(whole.compinfo.comp_type_code).toBe(2)
  expect(whole.list[0].fin.tot_cur_assets).toBeUndefined()
})

it('tells the dividends, buy-backs and splits that the prices have seen', () => {
  const of = (stock: string) => ask('GET /news-basicinfo/api/v1/stockdetail', { stock })
  const stocks = [...market.listings.values()].filter(
    ({ market, type3 }) => market === 'hk' && type3 === 10104,
  )
  const payer = stocks.find(({ dividend }) => dividend.yield)!
  const [row] = ask('POST /quotes-dataservice-app/api/v3/detail', { ids: [payer] }).list
  const { dividend } = of(payer.id)
  expect(dividend[0].statements).toContain(String(row.dividend / 1000))
  const { fin } = ask('GET /financial-service/api/v2/cashflowlist', { stock: payer.id, quarter: 4 }).list[0]
  // The first number in the statement is the dividend per share; times the issued shares it gives
  // the whole payment.
  const paid = dividend
    .filter(({ exdate }: Reply) => exdate.startsWith('2025'))
    .map(({ statements }: Reply) => Number(/[\d.]+/.exec(statements)) * row.issuedShare)
  // The cash flow shows the payment as a negative number of millions. Precision -4 allows a
  // difference of up to 5,000, and the array of one also demands that 2025 had a single dividend.
  expect(paid).toEqual([expect.closeTo(-1e6 * fin.total_dividends_paid, -4)])
  expect(paid[0]).toBeLessThan(1e6 * fin.net_income)

  // A split on or before the first day of trading would not serve: the test needs one that falls
  // within the stock's own history.
  const split = stocks.find(({ split, firstDay }) => split && split.day > firstDay)!
  expect(of(split.id).splitshare[0].statements).toBe(`拆股：1 into ${split.split!.into}`)

  const buyer = stocks.find(({ id }) => of(id).buyback.length)!
  const { back_date, buy_back_money, buy_back_sum } = of(buyer.id).buyback[0]
  // A date such as 2026-05-04 becomes the stamp 20260504000000000, so that with a count of 1 the
  // chart returns the bar of the buy-back's own day.
  const start = `${back_date.replaceAll('-', '')}000000000`
  const day = { market: 'hk', symbol: buyer.symbol, type: 7, direction: 0, start, count: 1 }
  const [bar] = ask('GET /quotes-dataservice-app/api/v3/kline', day).list
  expect(buy_back_sum).toBeLessThan(bar.volume)
  // The average price paid must lie within that day's range. The margin of 1 on either side takes
  // up rounding.
  expect((buy_back_money / buy_back_sum) * 1000).toBeGreaterThanOrEqual(bar.low - 1)
  expect((buy_back_money / buy_back_sum) * 1000).toBeLessThanOrEqual(bar.high + 1)
})

it('tells the terms of a bull contract as its quote does', () => {
  const { id, symbol } = [...market.listings.values()].find(({ type3 }) => type3 === 50103)!
  const [row] = ask('POST /quotes-dataservice-app/api/v3/detail', { ids: [{ market: 'hk', symbol }] }).list
  const [facts] = ask('GET /news-basicinfo/api/v1/hkwarrant', { stocks: id }).list
  expect(facts).toMatchObject({
    secu_code: symbol,
    target_name: row.underlingSec.name,
    warrant_character: 3,
    maturity_date: String(row.maturityDate).replace(/(....)(..)(..)/, '$1-$2-$3'),
  })
  // Precision 0 allows a difference of less than half a price unit.
  expect(facts.recovery_price * 1000).toBeCloseTo(row.callPrice, 0)
})
