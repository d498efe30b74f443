/*
 * Answers calls about the company behind a share, its holders, its dividends, buy-backs and
 * splits, and the terms of warrants. The handlers start with `open`, which finds the security and
 * yields the day of its quote, a converter for money and a translator for texts. The facts
 * themselves come from the market's business, accounts and contract functions; the code here
 * picks, rounds and names them the way each client call expects. Events are read as of the quote's
 * day. Mainland securities get fields of their own in several replies, and some facts are served
 * by more than one call in different shapes.
 */
import type { Text } from '../../src/core/texts/texts'
import type {
  BuybackDetail,
  CompanyProfile,
  HolderReport,
  HoldingTrade,
  MainlandBuyback,
  MainlandDividend,
  SecurityActions,
  ShareholderDetail,
  ShareholderRow,
  SplitDetail,
  WarrantFacts,
} from '../../src/net/records/companyRecords'
import { accountsOf, endOf, newestYear } from '../market/accounts'
import { businessOf, buybacksOf, dividendsOf, holdersOf, type Part } from '../market/business'
import { lastDayAsOf } from '../market/contract'
import { dateNumber, dateOf, type Day } from '../market/exchanges'
import type { Security } from '../market/market'
import { concepts, conceptSymbol } from '../market/sectors'
import { RECEIPT, type Market } from '../market/security'
import { sumUntil } from '../market/tape'
import { issuers } from '../market/warrants'
import { languageOf, textIn, type Call, type Service } from '../service'
import type { QuoteDesk } from './desk'
import { quoteFields } from './quoteFields'
import { Reading } from './reading'

/**
 * The date is written in UTC, which keeps the result independent of the time zone of the machine.
 */
const dateText = (day: Day) => dateOf(day).toISOString().slice(0, 10)

export const isMainland = ({ market }: Security) => market === 'sh' || market === 'sz'

/**
 * The three texts are simplified Chinese, traditional Chinese and English, in the order that
 * `text` and `textIn` choose from.
 */
export const currencyNames: Record<Market, Text> = {
  hk: ['港元', '港元', 'HKD'],
  us: ['美元', '美元', 'USD'],
  sh: ['人民币', '人民幣', 'CNY'],
  sz: ['人民币', '人民幣', 'CNY'],
  sg: ['新加坡元', '新加坡元', 'SGD'],
  usoption: ['美元', '美元', 'USD'],
}

/** Companies tell what their revenue consists of in the report on the first half of a year. */
const HALF = 2

/**
 * The numbers are the values of `warrant_character` in the reply. They are not consecutive, so
 * they can't be replaced by a position in a list.
 */
const warrantCharacters = { call: 1, put: 2, bull: 3, bear: 4, inline: 6 }

/** Who stands behind a share, what it has paid, and the terms of warrants. */
export function companyRecords({ market, findById, viewOf }: QuoteDesk): Service {
  function open(call: Call) {
    // The calls name the security by different parameters, and the first one present is used.
    // `hkwarrant`, for one, is asked with `stocks`.
    const security = findById(call.params.stock ?? call.params.stocks ?? call.params.code)
    const reading = new Reading(security, viewOf(security, call))
    // Prices are kept as integers. With a `priceBase` of 3, 25,400 becomes 25.4.
    const money = (price: number) => price / 10 ** security.priceBase
    // `today` is the day of the quote that the caller sees, so events and reports agree with the
    // price shown beside them.
    return { security, reading, money, today: reading.quote.day, text: reading.text }
  }

  // Both profile paths end here. The shape of the reply follows the security's market and not the
  // path that was called.
  function profile(call: Call): CompanyProfile {
    const { security, reading, today, text } = open(call)
    const { sector, issuedShares, firstDay, issue } = security
    // Sectors of both mainland exchanges are looked up under `sh`, also for a stock listed in
    // Shenzhen. Other markets have theirs under their own code.
    const industry = sector && market.find(isMainland(security) ? 'sh' : security.market, sector)
    // A security without a company or a sector has no profile, and the client gets an empty object
    // instead of an error.
    if (!reading.company || !industry) return {}
    // The industry is read with the same view as the stock, so both changes belong to the same
    // moment.
    const industryChange = quoteFields.pctchng(new Reading(industry, reading.view))
    const { chairman, description, lines, regions, listed } = businessOf(security, industry.name)
    const thisYear = dateOf(today).getUTCFullYear()
    // This is the newest year whose first half has been reported, which need not be the year of
    // the newest annual report. `accountsOf` is given both.
    const year = newestYear(today, thisYear, HALF)
    const { sales } = accountsOf(security, year, newestYear(today, thisYear, 4), HALF)!
    // Splits the half-year's sales by the shares of the parts. A share of 0.1234 of 1,000,000
    // becomes 123,400 with a proportion of 12.34. Rounding is done row by row, so the rows may
    // miss the total by a little.
    const rows = (parts: Part[]) =>
      parts.map(({ name, share }) => ({
        main_business: text(name),
        [isMainland(security) ? 'business_income' : 'operating_income']: Math.round(sales * share),
        proportion: Math.round(share * 10_000) / 100,
        ...(isMainland(security)
          ? { crncy_code: text(currencyNames[security.market]), report_period: String(endOf(year, HALF)) }
          : { trading_curr_name: text(currencyNames[security.market]), year }),
      }))
    const composition = { maincompbus: rows(lines), maincomparea: rows(regions) }
    const { holders, accounts } = holdersOf(security)
    // The first holder is taken as the largest, so the code relies on `holdersOf` putting the
    // largest first and returning at least one.
    const largest = holders[0]!

    if (isMainland(security))
      return {
        ...composition,
        profile: {
          comp_name: text(security.name),
          listed_date: String(dateNumber(dateOf(Math.max(firstDay, listed)))),
          chairman: text(chairman),
          comp_brief: text(description),
          main_business: text(lines[0].name),
          industry_name: text(industry.name),
          industry_pctchng: industryChange,
        },
        conception: concepts.flatMap((name, which) => {
          // Concepts are known by their place in the list, from which the symbol is made;
          // reordering `concepts` would pair names with other symbols.
          const concept = conceptSymbol(which)
          // Membership is looked up in the list for both mainland exchanges, `hs`, while the quote
          // of the concept itself is found under `sh`. Concepts without this stock add no row.
          if (!market.listOf('hs', concept)?.includes(security)) return []
          const reading2 = new Reading(market.find('sh', concept)!, reading.view)
          return [{ conception_name: text(name), conception_pctchng: quoteFields.pctchng(reading2) }]
        }),
        holder: {
          holder_num: accounts,
          holding_each: Math.round((issuedShares * security.free) / accounts),
          top_share_holder_name: text(largest.name),
          top_share_holding_rate: percent(largest.share),
          pledge_num: percent(largest.share * 0.1),
          share_holding_rate: percent(sum(holders)),
          float_holding_rate: percent(sum(holders.slice(3))),
          organ_holding_rate: percent(sum(holders.filter(({ isFirm }) => isFirm))),
        },
      }
    // Outside the mainland the reply lists the holders one by one, dated to the end of last year.
    // For a security with an `issue`, the listing date starts from the first day of the share
    // behind it.
    return {
      ...composition,
      profile: {
        company_name: text(security.name),
        list_date: dateText(Math.max(issue?.share.firstDay ?? firstDay, listed)),
        chairman: text(chairman),
        company_brief_text: text(description),
        main_business: text(lines[0].name),
        industry_desc: text(industry.name),
        pctchng: industryChange,
      },
      toptenshareholders: holders.map(({ name, share, change }): ShareholderRow => ({
        investor: text(name),
        held_shares_volume: Math.round(issuedShares * share),
        proportion: percent(share),
        hold_type: 1,
        shareholding_change: Math.round(issuedShares * change),
        info_source: `${thisYear - 1}-12-31`,
      })),
    }
  }

  return {
    'GET /news-basicinfo/api/v1/companyprofile': profile,
    'GET /news-basicinfo/api/v1/a/companyprofile': profile,

    'GET /news-basicinfo/api/v1/stockdetail'(call): SecurityActions {
      // Dividends, buy-backs and the split are all limited to what has happened by `today`, and
      // each comes as an empty list when there is none.
      const { security, money, today, text } = open(call)
      const currency = text(currencyNames[security.market])
      const { split } = security
      return {
        dividend: dividendsOf(security, today).map(({ day, amount }) => ({
          statements: text([
            `每股派息${money(amount)}${currency}`,
            `每股派息${money(amount)}${currency}`,
            `Dividend ${currency} ${money(amount)} per share`,
          ]),
          exdate: dateText(day),
          div_payable_date: dateText(day + 15),
        })),
        buyback: buybacksOf(security, today).map(({ day, shares, amount }) => ({
          back_date: dateText(day),
          buy_back_sum: shares,
          buy_back_money: money(amount),
          currency_type_desc: currency,
        })),
        // Clients cut off the first three characters, and tell a split by the first.
        splitshare:
          split && hasSplit(security, today)
            ? [
                {
                  statements: `拆股：${text(splitText(split.into))}`,
                  dir_deci_publ_date: dateText(split.day - 30),
                  effect_date: dateText(split.day),
                },
              ]
            : [],
      }
    },

    'GET /news-basicinfo/api/v1/a/dividendrecord'(call): { list: MainlandDividend[] } {
      const { security, money, today, text } = open(call)
      return {
        list: dividendsOf(security, today).map(({ day, amount }) => {
          // Mainland dividends are told per ten shares, rounded to two decimals: 0.256 per share
          // gives 256 / 100 = 2.56.
          const ten = Math.round(money(amount) * 1000) / 100
          return {
            ex_desc: text([`10派${ten}元`, `10派${ten}元`, `CNY ${ten} per 10 shares`]),
            ex_date: dateText(day),
            div_payout_date: dateText(day),
          }
        }),
      }
    },

    'GET /news-basicinfo/api/v1/a/buyback'(call): MainlandBuyback[] {
      const { security, money, today, text } = open(call)
      // The announcement is dated one `Day` after the buy-back. `money` applies to the amount and
      // the prices but not to the number of shares.
      return buybacksOf(security, today).map(({ day, shares, amount, high, low }) => ({
        ann_dt: String(dateNumber(dateOf(day + 1))),
        buy_back_sum: shares,
        buy_back_money: money(amount),
        top_price: money(high),
        floor_price: money(low),
        crncy_name: text(currencyNames[security.market]),
      }))
    },

    'GET /news-basicinfo/api/v1/a/tenholders'(call): { list: HolderReport[] } {
      const { security, today, text } = open(call)
      const { holders } = holdersOf(security)
      // The order follows `holder_category`, which counts from 1: all holders, those from the
      // fourth on, and firms. A missing or unknown category falls back to all of them.
      const listed = [holders, holders.slice(3), holders.filter(({ isFirm }) => isFirm)]
      const shown = listed[Number(call.params.holder_category) - 1] ?? holders
      const year = dateOf(today).getUTCFullYear() - 1
      // For the earlier report the latest change is taken back: a holder with a share of 0.08 and
      // a change of 0.01 had 0.07, shown as 7 percent.
      const report = (date: number, isBefore: boolean): HolderReport => ({
        date,
        holder: shown.map(({ name, share, change }) => ({
          holder_name: text(name),
          holding_count: Math.round(security.issuedShares * (isBefore ? share - change : share)),
          holding_rate: percent(isBefore ? share - change : share),
        })),
      })
      // The newer report comes first. For 2025 the dates are the numbers 20251231 and 20250930.
      return { list: [report(year * 10_000 + 1231, false), report(year * 10_000 + 930, true)] }
    },

    'GET /quotes-basic-service/api/v1/shareholder-detail'(call): ShareholderDetail {
      const { security, today, text } = open(call)
      const endDate = `${dateOf(today).getUTCFullYear() - 1}-12-31`
      // Within this handler `sum` turns a share of the company into a number of shares and hides
      // the function of that name below. A holder whose change rounds to zero shares is left out
      // of `holdChange`.
      const sum = (share: number) => Math.round(security.issuedShares * share)
      const { holders } = holdersOf(security)
      return {
        holdDetail: holders.map(({ name, share }) => ({
          holderName: text(name),
          holdSum: sum(share),
          holdRatio: percent(share),
          endDate,
        })),
        holdChange: holders
          .filter(({ change }) => sum(change))
          .map(({ name, share, change }) => ({
            holderName: text(name),
            holdSumChange: sum(change),
            holdSum: sum(share),
            endDate,
          })),
      }
    },

    'GET /quotes-basic-service/api/v1/hold-share-change'(call): { holdChange: HoldingTrade[] } {
      const { security, money, today } = open(call)
      const { holders } = holdersOf(security)
      // Side 1 adds up the increases and side -1 the decreases, both as positive numbers. Changes
      // of 0.01 and -0.004 in a company of one billion shares give 10 million and 4 million.
      const total = (side: number) =>
        sum(holders.map(({ change }) => ({ share: Math.max(0, side * change) }))) * security.issuedShares
      return {
        holdChange: holders.slice(0, 5).flatMap(({ share }, place) => {
          // The five rows lie 12, 42, 72, 102 and 132 days back.
          const day = today - 12 - 30 * place
          // A day without trades has no opening or closing price to show, so it gets no row.
          const trades = sumUntil(security, day)
          if (!trades) return []
          // The remainder varies the size of the rows without chance, so repeated calls agree. The
          // part lies from 0.1 to below 0.2: a share of 0.083 leaves 0.003, which gives 0.65 / 5 =
          // 0.13. The five increases thus stay within the total, and `0.4 - part` stays positive.
          const part = (0.5 + (share % 0.01) * 50) / 5
          return [
            {
              date: dateNumber(dateOf(day)),
              add: Math.round(total(1) * part),
              sub: Math.round(total(-1) * (0.4 - part)),
              open: money(security.ladder.priceAt(trades.open)),
              close: money(security.ladder.priceAt(trades.close)),
            },
          ]
        }),
      }
    },

    'GET /quotes-basic-service/api/v1/buyback-detail'(call): { buyback: BuybackDetail[] } {
      const { security, money, today, text } = open(call)
      const days = buybacksOf(security, today)
      return {
        buyback: days.map(({ day, shares, amount, high, low }, place) => {
          // Adds this buy-back and the ones after it in the list, which is a running total as long
          // as `buybacksOf` gives the newest first. Buy-backs of 300, 200 and 100 shares show 600,
          // 300 and 100.
          const soFar = days.slice(place).reduce((all, one) => all + one.shares, 0)
          return {
            currencyType: text(currencyNames[security.market]),
            backDate: dateText(day),
            buyBackSum: shares,
            buyBackMoney: money(amount),
            highPrice: money(high),
            lowPrice: money(low),
            cumuBuyBackSum: soFar,
            cumuBuyBackSumRatio: (100 * soFar) / security.issuedShares,
          }
        }),
      }
    },

    'GET /quotes-basic-service/api/v1/split-comb-detail'(call): { splitCombShare: SplitDetail[] } {
      const { security, today, text } = open(call)
      const { split, symbol, issuedShares, lot } = security
      // This check has to come first, because it also proves that `split` is there for the line
      // below.
      if (!hasSplit(security, today)) return { splitCombShare: [] }
      // The other dates are set at fixed distances from the day of the split. The temporary code
      // is made from the last two digits of the symbol: 00388 gives 02988, and it has five digits
      // for any numeric symbol.
      const { day, into } = split!
      return {
        splitCombShare: [
          {
            dirDeciPublDate: dateText(day - 30),
            effectDate: dateText(day),
            statements: text(splitText(into)),
            decideDate: dateText(day - 3),
            tempTradeBeginDate: dateText(day),
            simuTradeBeginDate: dateText(day + 10),
            simuTradeEndDate: dateText(day + 30),
            process: text(['实施完成', '實施完成', 'Completed']),
            tempShareCode: `0${2900 + (Number(symbol) % 100)}`,
            newTradeUnit: lot,
            shareAfterEffect: issuedShares,
          },
        ],
      }
    },

    'GET /news-basicinfo/api/v1/hkwarrant'(call): { list: WarrantFacts[] } {
      const { security, reading, today } = open(call)
      // The days that remain include both today and the day of expiry: 1 on the last day, 2 on the
      // calendar day before it, and 0 once it has passed. They are counted from dates in
      // milliseconds, not by subtracting one `Day` from another.
      const { contract, firstDay, issuedShares } = security
      const terms = reading.contract
      // The fixed facts come from the security's contract and the strike, call price and ratio
      // from the reading's, so both must be there. Other securities get an empty list.
      if (!contract || !terms) return { list: [] }
      const language = languageOf(call.headers)
      return {
        list: [
          {
            secu_code: security.symbol,
            secu_name: textIn(security.name, language),
            target_name: textIn(contract.underlying.name, language),
            issuer: textIn(issuers.find(({ id }) => id === contract.issuer)!.name, language),
            warrant_character: warrantCharacters[contract.kind],
            settlement_mode: 1,
            exercise_price: terms.strike,
            recovery_price: terms.callPrice,
            price_floor: terms.floor,
            price_ceiling: terms.ceiling,
            ent_ratio: terms.ratio,
            issue_vol: issuedShares,
            listed_date: dateText(firstDay),
            last_trade_day: dateText(lastDayAsOf(security, today)),
            maturity_date: dateText(contract.expiry),
            days_remain: Math.max(
              0,
              1 + (dateOf(contract.expiry).getTime() - dateOf(today).getTime()) / 86_400_000,
            ),
          },
        ],
      }
    },
  }
}

/**
 * A split counts from its own day on, and only if the security was already trading then. Receipts
 * never show one, even when they carry a `split`.
 */
const hasSplit = ({ split, firstDay, type3 }: Security, today: Day) =>
  !!split && split.day <= today && split.day >= firstDay && type3 !== RECEIPT
/**
 * Both calls that tell of a split use this text. One of them puts three characters in front of it,
 * which its clients cut off.
 */
const splitText = (into: number): Text => [`1股拆为${into}股`, `1股拆為${into}股`, `1 into ${into}`]

/**
 * Gives percent with two decimals: 0.08316 becomes 832 / 100 = 8.32.
 */
const percent = (share: number) => Math.round(share * 10_000) / 100
/**
 * An empty list gives 0, for instance when none of the holders is a firm.
 */
const sum = (parts: { share: number }[]) => parts.reduce((all, { share }) => all + share, 0)
