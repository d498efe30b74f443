/** Indices, funds and sectors: what stands for many companies. */
import type { Text } from '../../src/core/texts/texts'
import { seedOf } from './chance'
import { stockVenues } from './companies'
import { readDay } from './exchanges'
import { foreignName, joinNames } from './names'
import { ladders } from './priceLadder'
import { concepts, conceptSymbol, fundGroups, fundGroupSymbol, industries, industrySymbol } from './sectors'
import { createSecurity, type StockMarket, type Security } from './security'

/**
 * `level` is in points or money as people read it; createIndex and createFund turn it into whole
 * price units.
 */
type Row = [id: string, name: Text, level: number]

/**
 * The first two letters of an id are the market and the rest is the symbol, so us.DJI becomes
 * .DJI. Order matters: leverageCertificates takes the first six rows, and a row inserted among
 * them would change which indices have certificates and under which symbols.
 */
const indexRows: Row[] = [
  ['hkHSI', ['恒生指数', '恆生指數', 'HSI'], 24_000],
  ['hkHSCEI', ['国企指数', '國企指數', 'HSCEI'], 8600],
  ['hkHSTECH', ['恒生科技指数', '恆生科技指數', 'HSTECH'], 5500],
  ['hkHSCCI', ['红筹指数', '紅籌指數', 'HSCCI'], 4100],
  ['us.DJI', ['道琼斯指数', '道瓊斯指數', 'Dow Jones'], 44_000],
  ['us.IXIC', ['纳斯达克指数', '納斯達克指數', 'NASDAQ'], 20_000],
  ['us.SPX', ['标普500指数', '標普500指數', 'S&P 500'], 6000],
  ['us.VIX', ['标普500波动率指数', '標普500波動率指數', 'Cboe Volatility Index'], 17],
  ['us.DJX', ['道琼斯 1/100th', '道瓊斯 1/100th', 'DJIA 1/100th'], 440],
  ['us.RUI', ['罗素1000', '羅素1000', 'Russell 1000'], 3300],
  ['us.OEX', ['标普100', '標普100', 'S&P 100'], 2950],
  ['us.XSP', ['迷你标普500', '迷你標普500', 'Mini S&P 500'], 600],
  ['sh000001', ['上证指数', '上證指數', 'SSE Composite'], 3400],
  ['sh000300', ['沪深300', '滬深300', 'CSI 300'], 3950],
  ['sz399001', ['深证指数', '深證指數', 'SZSE Composite'], 10_800],
  ['sz399006', ['创业板指', '創業板指', 'ChiNext'], 2200],
]

const fundRows: Row[] = [
  ['usSPY', ['标普500ETF', '標普500ETF', 'S&P 500 ETF'], 600],
  ['usQQQ', ['纳指100ETF', '納指100ETF', 'Nasdaq 100ETF'], 520],
  ['usDIA', ['道指ETF', '道指ETF', 'DOW ETF'], 440],
  ['hk02800', ['恒指ETF', '恒指ETF', 'HSI ETF'], 24.6],
  ['hk02828', ['国企ETF', '國企ETF', 'HSCEI ETF'], 88],
  ['sgES3', ['STI ETF', 'STI ETF', 'STI ETF'], 39],
  ['sgG3B', ['STI 指数基金', 'STI 指數基金', 'STI Index Fund'], 39.5],
  ['sh510300', ['沪深300ETF', '滬深300ETF', 'CSI 300 ETF'], 3.98],
  ['sz159915', ['创业板ETF', '創業板ETF', 'ChiNext ETF'], 2.2],
]

/**
 * The cast checks nothing. An id whose first two letters are no key of `venues` makes the
 * destructuring in createIndex or createFund throw.
 */
const marketOf = (id: string) => id.slice(0, 2) as StockMarket

/** How a market's indices, sectors and funds differ from its stocks. */
const venues = {
  hk: { stocks: stockVenues.hkMain, index: 60102, sector: 90102, funds: { ladder: ladders.hkFunds, stc: 2 } },
  us: { stocks: stockVenues.us, index: 60103, sector: 90103, funds: {} },
  sh: {
    stocks: stockVenues.shMain,
    index: 60101,
    sector: 90101,
    funds: { ladder: ladders.mills, priceBase: 3 },
  },
  sz: {
    stocks: stockVenues.szMain,
    index: 60101,
    sector: 90101,
    funds: { ladder: ladders.mills, priceBase: 3 },
  },
  sg: { stocks: stockVenues.sgMain, index: 60104, sector: 90104, funds: {} },
}

/** A number that is calculated, not traded, moves freely. */
const calculated = { ladder: ladders.cents, priceBase: 2, dailyLimit: undefined, stc: undefined }

function createIndex([id, name, level]: Row): Security {
  const market = marketOf(id)
  const { stocks, index } = venues[market]
  // `calculated` has to follow `stocks`: its undefined entries are there to clear the daily limit
  // and stc that the stocks bring along.
  const venue = { ...stocks, ...calculated, type3: index, exchange: market === 'us' ? 0 : stocks.exchange }
  // With a priceBase of 2, a level of 24,000 becomes 2,400,000 price units.
  return createSecurity(market, id.slice(2), name, venue, {
    price: level * 100,
    turnover: 2e11,
    // Fear rises when the market falls.
    ...(id === 'us.VIX' && { follows: -0.85, swing: 0.035 }),
  })
}

function createSector(market: StockMarket, symbol: string, name: Text): Security {
  const { stocks, sector } = venues[market]
  // The level depends on the symbol alone, and the number of shares is chosen to make up for it,
  // so that sectors are worth about the same in total. A remainder of 50,000 gives a price of
  // 150,000, that is 1500.00 points, and 6e13 / 150,000 = 400 million shares.
  const price = 100_000 + (seedOf(symbol) % 100_000)
  return createSecurity(
    market,
    symbol,
    name,
    { ...stocks, ...calculated, type3: sector },
    {
      price,
      issuedShares: Math.round(6e13 / price),
      sector: symbol,
      swing: 0.013,
      follows: 1,
      turnover: 5e9,
    },
  )
}

/**
 * `price` is in money and is scaled by the venue's priceBase: 3.98 in Shanghai, with 3 decimals,
 * becomes 3980. Rounding removes what floating point leaves over. `part` is spread last, so a
 * caller's turnover replaces the default.
 */
function createFund(id: string, name: Text, price: number, part: Partial<Security> = {}): Security {
  const market = marketOf(id)
  const { stocks, funds } = venues[market]
  const venue = { ...stocks, ...funds, type3: 20102 }
  return createSecurity(market, id.slice(2), name, venue, {
    price: Math.round(price * 10 ** venue.priceBase),
    lot: { hk: 500, us: 1, sh: 100, sz: 100, sg: 100 }[market],
    issuedShares: 5e8,
    turnover: 3e8,
    ...part,
  })
}

/** Of each industry there is a fund in the larger markets, which may move some times as much as it. */
function industryFunds(idOf: (which: number) => string, times = 1): Security[] {
  // Only the plain fund goes without a prefix; a positive multiple is named as a bull fund, a
  // negative one as a bear fund.
  const words: Text =
    times === 1 ? ['', '', ''] : times > 0 ? ['做多', '做多', 'Bull '] : ['做空', '做空', 'Bear ']
  // The size of `times` goes into swing and its sign into follows: 2 gives 0.026 and 0.98, -1
  // gives 0.013 and -0.98. The fund names its industry's sector by the same position in the list,
  // so both must count from the same `industries`.
  return industries.map(({ name: [simplified, traditional, english] }, which) =>
    createFund(
      idOf(which),
      [`${words[0]}${simplified}ETF`, `${words[1]}${traditional}ETF`, `${words[2]}${english} ETF`],
      5 + (seedOf(idOf(which)) % 60),
      {
        sector: industrySymbol(which),
        swing: 0.013 * Math.abs(times),
        follows: 0.98 * Math.sign(times),
        turnover: 2e7,
      },
    ),
  )
}

/** Singapore's property trusts. */
const trusts = (): Security[] =>
  Array.from({ length: 40 }, (_, i) => {
    // Codes run from T10U to T49U. The code also seeds the price and the dividend's phase, so
    // renumbering changes both; a remainder of 15 gives a price of 0.4 + 1.5 = 1.9.
    const code = `T${10 + i}U`
    const name = joinNames(foreignName(9200 + i), ['信托', '信託', 'REIT'])
    return createFund(`sg${code}`, name, 0.4 + (seedOf(code) % 30) / 10, {
      type3: 20107,
      follows: 0.6,
      turnover: 3e6,
      dividend: { yield: 0.06, phase: seedOf(code) % 250 },
    })
  })

/** They move five times as much as an index in a day, up or down with it. */
const leverageCertificates = (): Security[] =>
  indexRows.slice(0, 6).flatMap(([, index], i) =>
    [1, -1].map((sign) => {
      const words: Text = sign > 0 ? ['5倍做多', '5倍做多', '5X Long'] : ['5倍做空', '5倍做空', '5X Short']
      // Both directions share the number and differ in the letter: the first index gets DL10 and
      // DS10, the sixth DL15 and DS15.
      return createFund(`sgD${sign > 0 ? 'L' : 'S'}${10 + i}`, joinNames(index, words), 1.2, {
        type3: 50502,
        swing: 0.035,
        follows: 0.95 * sign,
        turnover: 1e6,
        lastDay: readDay(20291228),
      })
    }),
  )

/** Singapore is too small to have all industries. */
export const SINGAPORE_INDUSTRIES = 15

/**
 * Two letters count the industries, the faster one first: 0 is AA, 1 is BA, 27 is BB. The last
 * letter tells the multiple, so 27 with 2 gives usXBBL. Another multiple than 1, 2 or -1 needs its
 * own letter here, or the id would end in "undefined".
 */
const usFundId = (which: number, times: number) =>
  `usX${String.fromCharCode(65 + (which % 26), 65 + Math.floor(which / 26))}${{ [1]: 'F', [2]: 'L', [-1]: 'S' }[times]}`

/**
 * Ids of industry funds follow from the position in `industries`: the first has hk03001, sh512001,
 * usXAAF, usXAAL and usXAAS, the second hk03002, sh512011 and usXBAF. Reordering that list
 * therefore gives its funds other symbols; adding at the end keeps the existing ones. Each call
 * builds new securities.
 */
export const createBenchmarks = (): Security[] => [
  ...indexRows.map(createIndex),
  ...fundRows.map(([id, name, price]) => createFund(id, name, price, { turnover: 2e9 })),
  ...trusts(),
  ...leverageCertificates(),
  ...industryFunds((which) => `hk0${3001 + which}`),
  ...[1, 2, -1].flatMap((times) => industryFunds((which) => usFundId(which, times), times)),
  ...industryFunds((which) => `sh${512_001 + which * 10}`),
  ...(['hk', 'us', 'sh'] as const).flatMap((market) =>
    industries.map(({ name }, which) => createSector(market, industrySymbol(which), name)),
  ),
  ...industries
    .slice(0, SINGAPORE_INDUSTRIES)
    .map(({ name }, which) => createSector('sg', industrySymbol(which), name)),
  ...concepts.map((name, which) => createSector('sh', conceptSymbol(which), name)),
  ...fundGroups.map(({ name }, which) => createSector('us', fundGroupSymbol(which), name)),
]
