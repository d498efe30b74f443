/*
 * Gives the rows of the ranked lists their fields and says which of them a list can be sorted by.
 * Many fields are the functions of `quoteFields` under other names, so a ranking and a single
 * quote can't disagree on them. The rest are worked out here from a `Reading`: changes over many
 * days, results since a stock was issued, and comparisons with a company's other listings. For the
 * last group a second reading is made with the same view, so both sides are seen at the same
 * moment. `sortFields` turns the codes of clients into field names, and `scaledFields` marks those
 * that must become money before securities are compared.
 */
import { largeNetFlow, netFlow, readFlow } from '../market/activity'
import { dateNumber, dateOf } from '../market/exchanges'
import { closeOn, dilution } from '../market/history'
import { marginRatio, shortSelling } from '../market/permissions'
import { tradesBack } from '../market/tape'
import { compareReceipt, premiumOfTwins } from './listedTwice'
import { percentOf } from './percent'
import { quoteFields } from './quoteFields'
import { Reading } from './reading'

const DAY = 86_400_000

const currencies = { hk: 'HKD', us: 'USD', sh: 'CNY', sz: 'CNY', sg: 'SGD', usoption: 'USD' }

/** Against the price so many days ago, with splits and dividends taken out. */
const changeOver =
  (days: number) =>
  ({ security, quote: { day, price } }: Reading) => {
    const { ladder, firstDay } = security
    // Without a close that far back there is no change to tell, and undefined keeps it apart from
    // a change of 0.
    if (day - days < firstDay) return undefined
    // `closeOn` gives a place on the ladder, which `priceAt` turns into a price. If that close was
    // 200 and the dilution since is 0.5, the price of today is held against 100, and 110 counts as
    // a rise of 1000, or 10%.
    const before = ladder.priceAt(closeOn(security, day - days)) * dilution(security, day - days, day)
    return percentOf(price - before, before)
  }

/** The other listing of a company, seen by the same user. */
const twinOf = ({ security, view }: Reading) => security.twin && new Reading(security.twin, view)
const receiptOf = ({ security, view }: Reading) => security.receipt && compareReceipt(security, view.time)

/** The fields of a row in a ranked list, where many have names of their own. */
export const rankFields = {
  secuCode: ({ security }) => security.symbol,
  chsNameAbbr: quoteFields.name,
  trdMarket: ({ security }) => security.market,
  priceBase: quoteFields.priceBase,
  level: quoteFields.level,
  currency: ({ security }) => currencies[security.market],
  quoteTime: ({ security, view }) => security.hours.stamp(view.time),

  latestPrice: quoteFields.latestPrice,
  prevClose: quoteFields.preClose,
  netChng: quoteFields.netchng,
  pctChng: quoteFields.pctchng,
  highPrice: quoteFields.high,
  lowPrice: quoteFields.low,
  amplitude: quoteFields.amp,
  volume: quoteFields.volume,
  turnover: quoteFields.amount,
  turnoverRate: quoteFields.turnoverRate,
  totalMarketValue: quoteFields.mktCap,
  peStatic: quoteFields.pe,
  pb: quoteFields.pb,
  dividendYield: quoteFields.divYield,
  volRatio: quoteFields.volumeRatio,
  // The change within the last five minutes, 300,000 ms. It starts from the last regular trade up
  // to then, or from the previous close if the day had none yet: from 10000 to 10050 it is 50.
  accer5: ({ security, view, quote }) => {
    const [trade] = tradesBack(security, quote.day, view.time - 300_000, 1, { sessions: ['regular'] })
    const before = trade ? security.ladder.priceAt(trade.price) : quote.preClose
    return percentOf(quote.price - before, before)
  },
  bid: quoteFields.bidPrice,
  bidSize: quoteFields.bidSize,
  ask: quoteFields.askPrice,
  askSize: quoteFields.askSize,
  // Securities that never expire have `Infinity` as their last day, which can't be turned into a
  // date.
  expiryDate: ({ security: { lastDay } }) => (lastDay < Infinity ? dateNumber(dateOf(lastDay)) : undefined),
  netInflow: ({ security, quote: { sum } }) => (sum ? netFlow(readFlow(security, sum)) : 0),
  mainInflow: ({ security, quote: { sum } }) => (sum ? largeNetFlow(readFlow(security, sum)) : 0),
  pct_chg_5day: changeOver(5),
  pct_chg_10day: changeOver(10),
  pct_chg_30day: changeOver(30),
  pct_chg_60day: changeOver(60),
  pct_chg_120day: changeOver(120),
  pct_chg_250day: changeOver(250),
  pct_chg_1year: changeOver(260),

  // The nine zeros behind the day's number fill the places of hours, minutes, seconds and
  // milliseconds, as in the other time stamps. Stocks without an issue on record get no date.
  listDate: ({ security: { issue, firstDay } }) => issue && dateNumber(dateOf(firstDay)) * 1e9,
  // Counts calendar days between the two dates, weekends included, rather than taking the
  // difference of the day numbers.
  listDays: ({ security: { issue, firstDay }, quote: { day } }) =>
    issue && (dateOf(day).getTime() - dateOf(firstDay).getTime()) / DAY,
  issuePrice: ({ security: { issue } }) => issue?.price,
  accuPctchng: sinceIssue(({ quote }) => quote.price),
  ipoDayClose: firstClose,
  ipoDayPctchng: sinceIssue(firstClose),
  greyChgPct: sinceIssue(({ security: { issue, ladder } }) =>
    ladder.priceAt(closeOn(issue!.early, issue!.early.lastDay)),
  ),
  winningRate: ({ security: { issue } }) => issue && Math.round(issue.oneLot * 10_000),

  marginRatio: ({ security }) => marginRatio(security),
  // How many times the own money a purchase can be: a ratio of 75 leaves 25 to pay, so 4. The
  // share to pay counts as at least 5, which caps the result at 20 and avoids a division by zero
  // at a ratio of 100.
  gearingRatio: ({ security }) => Math.round(100 / Math.max(5, 100 - marginRatio(security))),
  // The own money needed for one lot. At a price of 5000, a lot of 100 and a ratio of 70, it is
  // 30% of 500,000, which is 150,000 in the price's units.
  bail: ({ security, quote }) =>
    Math.round((quote.price * security.lot * (100 - marginRatio(security))) / 100),
  shortRate: ({ security }) => shortSelling(security).margin,
  feeRate: ({ security }) => shortSelling(security).interest,
  maxAvailable: ({ security }) => shortSelling(security).available,

  hNameAbbr: quoteFields.name,
  ahCode: ({ security }) => security.twin?.symbol,
  ahLastestPrice: (reading) => inUnitsOf(reading, twinOf(reading), 'price'),
  ahPreclose: (reading) => inUnitsOf(reading, twinOf(reading), 'preClose'),
  // A percentage has no unit, so unlike the two prices above it needs no conversion.
  ahPctchng: (reading) => {
    const twin = twinOf(reading)
    return twin && quoteFields.pctchng(twin)
  },
  ahPriceSpreadRate: ({ security, view }) => security.twin && premiumOfTwins(security, view.time),

  adrCode: ({ security }) => security.receipt?.other.symbol,
  // These fields go through `receiptOf`, which makes the comparison anew for each of them and
  // gives nothing for a stock without a receipt.
  adrExchangePrice: (reading) => receiptOf(reading)?.convPrice,
  adrPctchng: (reading) => {
    const receipt = receiptOf(reading)
    return receipt && percentOf(receipt.quote.price - receipt.quote.preClose, receipt.quote.preClose)
  },
  adrPriceSpread: (reading) => receiptOf(reading)?.relaNetchng,
  adrPriceSpreadRate: (reading) => receiptOf(reading)?.relaPctchng,
} satisfies Record<string, (reading: Reading) => unknown>

/** Of the first day on the exchange, once that is over. */
function firstClose({ security: { issue, firstDay, ladder }, security, quote }: Reading) {
  // On the first day itself the close is still open to change, so the field stays undefined until
  // the day after.
  return issue && quote.day > firstDay ? ladder.priceAt(closeOn(security, firstDay)) : undefined
}

/** How a price stands to that at which the new shares were sold. */
function sinceIssue(read: (reading: Reading) => number | undefined) {
  // `read` runs only for a stock with an issue, which is why the reader of `greyChgPct` may use
  // `issue!`. A missing price passes through as it is. Issued at 2000 and now at 2500, a stock has
  // gained 2500, or 25%.
  return (reading: Reading) => {
    const { issue } = reading.security
    const price = issue && read(reading)
    return price && percentOf(price - issue.price, issue.price)
  }
}

/** A row has one `priceBase` for the prices of both listings. */
function inUnitsOf({ security }: Reading, other: Reading | undefined, field: 'price' | 'preClose') {
  // Only the decimal places move, while the currency stays that of the other listing. A price of
  // 1234 with a base of 2 becomes 12340 in a row whose base is 3.
  return other && other.quote[field] * 10 ** (security.priceBase - other.security.priceBase)
}

/**
 * Ties the tables below to the fields above: a name that is no field does not compile. A code
 * without an entry in `sortFields` gives undefined, which its type makes callers handle, and two
 * codes may lead to one field, as 16 and 63 do.
 */
export type RankField = keyof typeof rankFields

/** Fields in the security's own price units. To compare securities, they have to be money. */
export const scaledFields = new Set<RankField>([
  'latestPrice',
  'netChng',
  'turnover',
  'totalMarketValue',
  'netInflow',
  'mainInflow',
  'bail',
  'bid',
  'ask',
  'issuePrice',
  'ipoDayClose',
])

/** The codes by which clients say what to sort by. */
export const sortFields: Record<number, RankField | undefined> = {
  1: 'pctChng',
  2: 'latestPrice',
  4: 'volume',
  5: 'turnover',
  9: 'secuCode',
  10: 'turnoverRate',
  11: 'peStatic',
  12: 'netChng',
  14: 'amplitude',
  15: 'accer5',
  16: 'netInflow',
  20: 'totalMarketValue',
  21: 'pb',
  22: 'listDate',
  23: 'issuePrice',
  24: 'listDays',
  25: 'ipoDayClose',
  26: 'ipoDayPctchng',
  27: 'accuPctchng',
  28: 'greyChgPct',
  29: 'winningRate',
  40: 'volRatio',
  61: 'dividendYield',
  62: 'mainInflow',
  63: 'netInflow',
  65: 'marginRatio',
  66: 'bail',
  67: 'pct_chg_5day',
  68: 'pct_chg_10day',
  69: 'pct_chg_30day',
  70: 'pct_chg_60day',
  71: 'pct_chg_120day',
  72: 'pct_chg_250day',
  73: 'pct_chg_1year',
  74: 'gearingRatio',
  77: 'bid',
  78: 'bidSize',
  79: 'ask',
  81: 'askSize',
  82: 'currency',
  83: 'expiryDate',
  86: 'chsNameAbbr',
  90: 'shortRate',
  91: 'feeRate',
  92: 'maxAvailable',
}
