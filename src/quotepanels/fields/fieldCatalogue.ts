/*
 * Turns a quote into the label, text, colour class and tip of one named figure. Small factories
 * take the name of a quote property and return a function from quote to text; the catalogue ties
 * these functions to the names of the figures. readField looks an entry up and runs its functions
 * on the quote it is given. Nothing is kept between calls, so the result follows from the quote
 * and the language of the texts alone.
 */
import { formatYmd } from '../../core/texts/dates'
import { formatBigNumber, formatPercent, formatStockPrice, riseFallClass } from '../../core/texts/formatters'
import type { NumberLike } from '../../core/numbers'
import { difference, type Scaled } from '../../core/price'
import { $t, type Text } from '../../core/texts/texts'
import type { QuoteRow } from '../../net/records/quoteRow'
import { CURRENCY_BY_CODE, isMainland } from '../../quote'
import { fieldTips } from './fieldTips'

/**
 * Any property may be missing, so a value function has to give a string without it too.
 */
type Quote = Partial<QuoteRow>

interface Field {
  /** The label in traditional Chinese and English; in simplified Chinese it is the field's name. */
  label: readonly [zhCHT: string, en: string]
  value: (quote: Quote) => string
  /** Class of a value in the colours of rise or fall. */
  look?: (quote: Quote) => string
  /**
   * Gets the quote because a tip may hold for some quotes only, as with the turnover.
   */
  tip?: (quote: Quote) => Text | undefined
}

/**
 * Names of the properties whose declared type accepts a Value. Optional properties count as well,
 * since a number fits number | undefined; -? keeps undefined itself out of the resulting union.
 */
type FieldsOf<Value> = {
  [Name in keyof QuoteRow]-?: Value extends QuoteRow[Name] ? Name : never
}[keyof QuoteRow]
type PriceField = FieldsOf<Scaled>
type NumberField = FieldsOf<number>

/**
 * Texts stand in the order simplified Chinese, traditional Chinese, English. Shares and lots have
 * no unit word in English.
 */
const SHARES: Text = ['股', '股', '']
const LOTS: Text = ['手', '手', '']
const CONTRACTS: Text = ['张', '張', 'Con']
const LOSS: Text = ['亏损', '虧損', 'Loss']

/** An index and a new listing have no past: their zeros mean nothing. */
const price =
  (name: PriceField, decimal = 3) =>
  (quote: Quote) =>
    formatStockPrice(quote[name] || undefined, { base: quote.priceBase, decimal })
/**
 * Zero becomes undefined here, so it is formatted like a missing amount. The scale comes from the
 * same quote as the amount.
 */
const money = (name: PriceField) => (quote: Quote) =>
  formatBigNumber(quote[name] || undefined, { base: quote.priceBase })
/** Figures that the services scale as they do prices. */
const withPriceBase = (name: NumberField) => (quote: Quote) =>
  formatBigNumber(quote[name], { base: quote.priceBase })
/**
 * Zero is passed on as it is, unlike in money and count: a premium or an amplitude of 0 is a real
 * figure.
 */
const percent = (name: NumberField, base?: number) => (quote: Quote) => formatPercent(quote[name], { base })
const count = (name: NumberField, unit?: Text) => (quote: Quote) => counted(quote[name] || undefined, unit)
/**
 * No formatting at all: a missing value gives an empty string, while 0 stays "0", as the numbers
 * of rising and falling stocks need.
 */
const raw = (name: NumberField) => (quote: Quote) => String(quote[name] ?? '')
const day = (name: NumberField) => (quote: Quote) => formatYmd(quote[name])
/**
 * Four decimals are implied whatever priceBase says, so 5000 stands for 0.5. 对冲值 reads the same
 * delta property with priceBase instead.
 */
const greek = (name: NumberField) => (quote: Quote) => formatStockPrice(quote[name], { base: 4 })
/**
 * A missing ratio cannot read as a loss, because Number(undefined) is NaN and NaN < 0 is false.
 * Zero is no loss either and counts as missing.
 */
const ratio = (name: 'pe' | 'peTTM') => (quote: Quote) =>
  Number(quote[name]) < 0 ? $t(LOSS) : formatBigNumber(quote[name] || undefined, { base: 4 })

function counted(value: NumberLike, unit?: Text) {
  const text = formatBigNumber(value)
  // The placeholder must stay without a unit, or a missing count would read --股.
  return text === '--' || !unit ? text : text + $t(unit)
}

function volume({ market = '', volume, trdUnit }: Quote) {
  // Mainland volume is shown in lots: 12,300 shares with a trdUnit of 100 make 123. Without a
  // trdUnit the count is undefined, which avoids a division by zero.
  if (isMainland(market)) return counted(trdUnit ? Number(volume) / trdUnit : undefined, LOTS)
  return counted(volume, market === 'usoption' ? CONTRACTS : SHARES)
}

/** How a price of the day stands to the close before. */
const look = (name: PriceField) => (quote: Quote) =>
  quote[name] ? riseFallClass(difference(quote[name], quote.preClose)) : ''

/**
 * The default words of flag; an entry may pass its own pair, yes first. With an aStockFlag of 6,
 * binary 110, bit 1 is set: flag(1, 0) wants it clear and answers no, while flag(2) finds bit 2
 * set and answers yes.
 */
const YES_NO: [yes: Text, no: Text] = [
  ['是', '是', 'Yes'],
  ['否', '否', 'No'],
]
/** A bit that tells something of a company listed on the mainland. */
const flag =
  (bit: number, meaning = 1, [yes, no] = YES_NO) =>
  ({ aStockFlag = 0 }: Quote) =>
    $t(((aStockFlag >> bit) & 1) === meaning ? yes : no)

const EXERCISE_STYLES: Record<number, Text | undefined> = {
  0: ['--'],
  1: ['欧式', '歐式', 'European Style'],
  2: ['美式', '美式', 'American Style '],
  3: ['百慕大', '百慕大', 'Bermuda'],
  99: ['其他', '其他', 'Other'],
}

function daysLeft({ remainingTime: days }: Quote) {
  // Tested against undefined and not for truth, since 0 days is an answer of its own further down.
  if (days === undefined) return '--'
  if (days > 0) return $t(['还剩', '還剩', '']) + String(days) + $t(['天', '天', 'Days'])
  // Only zero and negative numbers arrive here. Below zero the date has passed, zero is the day
  // itself; English uses one word for both.
  return days ? $t(['已过期', '已過期', 'expired']) : $t(['已到期', '已到期', 'expired'])
}

/** Every figure by its name. Names that read alike in one language stay apart here. */
const QuoteFieldCatalogue = {
  最高: { label: ['最高', 'HIGH'], value: price('high'), look: look('high') },
  今开: { label: ['今開', 'OPEN'], value: price('open'), look: look('open') },
  最低: { label: ['最低', 'LOW'], value: price('low'), look: look('low') },
  成交额: {
    label: ['成交額', 'TURNOVER'],
    value: (quote) => formatBigNumber(quote.amount, { base: quote.priceBase }),
    // The tip calls the turnover an estimate, which is said only for the us market at levels other
    // than 5.
    tip: ({ market, level }) => (market === 'us' && level !== 5 ? fieldTips.turnover : undefined),
  },
  昨收: { label: ['昨收', 'PREV CLOSE'], value: price('preClose') },
  总市值: { label: ['總市值', 'MKT CAP'], value: money('mktCap') },
  '市盈率(TTM)': { label: ['市盈率(TTM)', 'P/E (TTM)'], value: ratio('peTTM') },
  成交量: { label: ['成交量', 'VOL'], value: volume },
  总股本: { label: ['總股本', 'SHARES OUT'], value: count('issuedShare', SHARES) },
  '市盈率(静)': { label: ['市盈率（靜態）', 'P/E (STATIC)'], value: ratio('pe') },
  换手率: { label: ['換手率', 'TURNOVER(%)'], value: percent('turnoverRate') },
  流通值: { label: ['流通值', 'CIRC. CAP'], value: money('floatCap') },
  市净率: {
    label: ['市淨率', 'P/B'],
    // Four implied decimals: 15000 stands for 1.5. 市账率 reads the same pb, but passes a zero on and
    // asks for two decimals.
    value: ({ pb }) => formatBigNumber(pb || undefined, { base: 4 }),
  },
  '52周最高': { label: ['52週最高', '52W HIGH'], value: price('week52High') },
  流通股: { label: ['流通股', 'FREE FLOAT'], value: count('floatShare', SHARES) },
  委比: { label: ['委比', 'RATE RATIO'], value: ({ pos }) => formatPercent(pos?.cittThan || undefined) },
  '52周最低': { label: ['52週最低', '52W LOW'], value: price('week52Low') },
  振幅: { label: ['振幅', 'AMPLITUDE'], value: percent('amp') },
  量比: {
    label: ['量比', 'VOL RATIO'],
    value: ({ volumeRatio }) => formatBigNumber(volumeRatio, { base: 4 }),
  },
  '股息(TTM)': { label: ['股息(TTM)', 'DIVIDEND(TTM)'], value: price('dividend') },
  '股息率(TTM)': {
    label: ['股息率(TTM)', 'DIV. YIELD(TTM)'],
    value: ({ divYield }) => formatPercent(divYield || undefined),
  },
  每手: {
    label: ['每手', 'LOT SIZE'],
    // A missing or zero lot size gives the placeholder. 每手份数 shows the same property bare, without
    // a unit.
    value: ({ trdUnit }) => (trdUnit ? String(trdUnit) + $t(SHARES) : '--'),
  },
  换股比率: { label: ['換股比率', 'ENT. RATIO'], value: price('conversionRatio', 2) },
  上涨: { label: ['上漲', 'Up'], value: raw('up') },
  平盘: { label: ['平盤', 'Flat'], value: raw('unchange') },
  下跌: { label: ['下跌', 'Down'], value: raw('down') },
  溢价: { label: ['溢價 (%)', 'Premium (%)'], value: percent('premium') },
  涨停价: { label: ['漲停價', 'Limit Up'], value: price('upperLimit') },
  跌停价: { label: ['跌停價', 'Limit Down'], value: price('lowerLimit') },
  街货比: { label: ['街貨比', 'O/S (%)'], value: percent('outstandingPct', 1) },
  街货量: { label: ['街貨量', 'OUTS. QTY'], value: ({ outstandingQty }) => counted(outstandingQty) },
  换股价: { label: ['換股價', 'CONV. PRICE'], value: price('convertPrice') },
  引申波幅: { label: ['引伸波幅', 'I.V. (%)'], value: withPriceBase('impliedVolatility') },
  对冲值: { label: ['對沖值', 'DELTA'], value: withPriceBase('delta') },
  行权价: { label: ['行使價', 'STRIKE'], value: price('strikePrice') },
  实际杠杆: { label: ['實際槓桿', 'Effect. Gear.'], value: money('effgearing') },
  杠杆比率: { label: ['槓桿比率', 'Gearing'], value: price('gearing') },
  打和点: { label: ['打和點', 'BREAKEVEN'], value: price('breakevenPoint') },
  '价内/价外': { label: ['價內/價外', 'Moneyness'], value: percent('moneyness') },
  回收价: { label: ['收回價', 'Call Level'], value: price('callPrice') },
  距回收价: { label: ['距收回價', 'Spot VS Call'], value: percent('diffRatio') },
  上限价: { label: ['上限價', 'Up Strike'], value: price('strikeUpper') },
  下限价: { label: ['下限價', 'LOW STRIKE'], value: price('strikeLower') },
  距上限: { label: ['距上限', 'TO UP STRIKE'], value: percent('fromUpper'), tip: () => fieldTips.upStrike },
  距下限: { label: ['距下限', 'TO LOW STRIKE'], value: percent('fromLower'), tip: () => fieldTips.lowStrike },
  盘后额: { label: ['盤後額', 'AF. TURNOVER'], value: money('postAmount') },
  盘后量: { label: ['盤後量', 'AF. VOL'], value: count('postVolume', SHARES) },
  最后交易: { label: ['最後交易', 'LAST TRADING'], value: day('lastTrdDate') },
  到期日: {
    label: ['到期日', 'MATURITY'],
    // Options keep their expiry in expDate, the others in maturityDate. day only builds the
    // reader, hence the second call with the quote.
    value: (quote) => day(quote.market === 'usoption' ? 'expDate' : 'maturityDate')(quote),
  },
  是否盈利: { label: ['盈利', 'Profit'], value: flag(1, 0) },
  是否注册制: { label: ['註冊製', 'Registration-based'], value: flag(0) },
  同股同权: {
    label: ['同股同權', 'Voting Right'],
    value: flag(2, 1, [
      ['是', '是', 'Normal'],
      ['否', '否', 'Weighted'],
    ]),
  },
  协议控制架构: { label: ['可變利益實體', 'Variable Interest Entity'], value: flag(3) },
  未平仓数: {
    label: ['未平倉數', 'Open interest'],
    // Goes straight to counted, because count would treat zero open contracts as missing.
    value: ({ openInt }) => counted(openInt, CONTRACTS),
  },
  隐含波动率: { label: ['隱含波動率', 'Implied volatility'], value: percent('impliedVolatility') },
  合约乘数: { label: ['合約乘數', 'Contract multiplier'], value: raw('multiplier') },
  合约规模: { label: ['合約規模', 'Contract size'], value: raw('contractSize') },
  距到期日: { label: ['距到期日', 'From the due date'], value: daysLeft },
  类型: {
    label: ['類型', 'Type'],
    // A missing style is read as code 0 and gives the placeholder; a code outside the table gives
    // an empty text.
    value: ({ exerciseStyle }) => $t(EXERCISE_STYLES[exerciseStyle ?? 0] ?? ['']),
  },
  Delta: { label: ['Delta', 'Delta'], value: greek('delta'), tip: () => fieldTips.delta },
  Gamma: { label: ['Gamma', 'Gamma'], value: greek('gamma'), tip: () => fieldTips.gamma },
  Vega: { label: ['Vega', 'Vega'], value: greek('vega'), tip: () => fieldTips.vega },
  Rho: { label: ['Rho', 'Rho'], value: greek('rho'), tip: () => fieldTips.rho },
  Theta: { label: ['Theta', 'Theta'], value: greek('theta'), tip: () => fieldTips.theta },
  '每股收益(静态)': { label: ['每股收益(静态)', 'EPS(STATIC)'], value: price('eps') },
  每股收益: { label: ['每股收益', 'EPS'], value: price('eps') },
  发行量: { label: ['发行量', 'ISSUED'], value: ({ issueShares }) => counted(issueShares) },
  资产规模: { label: ['資產規模', 'Asset Scale'], value: ({ totalAsset }) => counted(totalAsset) },
  市账率: { label: ['市賬率', 'P/B'], value: ({ pb }) => formatStockPrice(pb, { base: 4, decimal: 2 }) },
  历史最高: { label: ['歷史最高', 'Historical High'], value: price('historyHigh') },
  历史最低: { label: ['歷史最低', 'Historical Low'], value: price('historyLow') },
  每手份数: { label: ['每手', 'LOT SIZE'], value: raw('trdUnit') },
  平均价: { label: ['平均價', 'Avg Price'], value: price('avg') },
  交易货币: {
    label: ['交易貨幣', 'Transaction Currency'],
    // A missing currency is looked up as code 0; a code without an entry gives an empty string.
    value: ({ currency }) => CURRENCY_BY_CODE[currency ?? 0] ?? '',
  },
  引伸波幅: { label: ['引伸波幅', 'I.V. (%)'], value: raw('impliedVolatility') },
} satisfies Record<string, Field>

/**
 * satisfies keeps the exact keys of the catalogue, so this is a union of its names. Annotating the
 * catalogue as a Record would widen it to string.
 */
export type FieldName = keyof typeof QuoteFieldCatalogue

/** One figure as a panel shows it. */
export function readField(name: FieldName, quote: Quote) {
  // Widened to Field, because many entries have no look or tip and their exact types would not let
  // these be read.
  const { label, value, look, tip }: Field = QuoteFieldCatalogue[name]
  const words = tip?.(quote)
  // $t gets the languages in its own order: for 最高 these are 最高, 最高 and HIGH.
  return {
    name,
    label: $t([name, ...label]),
    value: value(quote),
    look: look?.(quote) ?? '',
    tip: words && $t(words),
  }
}
