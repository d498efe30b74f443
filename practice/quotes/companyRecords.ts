import type { Text } from '../../src/core/texts'
import type {
  CompanyProfile,
  MainlandBuyback,
  MainlandDividend,
  SecurityActions,
  ShareholderRow,
  WarrantFacts,
} from '../../src/net/companyRecords'
import { businessOf, buybacksOf, dividendsOf, holdersOf, type Part } from '../market/business'
import { dateNumber, dateOf, type Day } from '../market/exchanges'
import type { Security } from '../market/market'
import { concepts, conceptSymbol } from '../market/sectors'
import { RECEIPT } from '../market/security'
import { issuers } from '../market/warrants'
import { languageOf, textIn, type Call, type Service } from '../service'
import type { QuoteDesk } from './desk'
import { quoteFields } from './quoteFields'
import { Reading } from './reading'

const dateText = (day: Day) => dateOf(day).toISOString().slice(0, 10)

export const isMainland = ({ market }: Security) => market === 'sh' || market === 'sz'

export const currencyNames: Record<string, Text> = {
  hk: ['港元', '港元', 'HKD'],
  us: ['美元', '美元', 'USD'],
  sh: ['人民币', '人民幣', 'CNY'],
  sz: ['人民币', '人民幣', 'CNY'],
  sg: ['新加坡元', '新加坡元', 'SGD'],
}

const warrantCharacters = { call: 1, put: 2, bull: 3, bear: 4 }

/** Who stands behind a share, what it has paid, and the terms of warrants. */
export function companyRecords({ market, findById, viewOf }: QuoteDesk): Service {
  function open(call: Call) {
    const security = findById(call.params.stock ?? call.params.stocks)
    const reading = new Reading(security, viewOf(security, call))
    const money = (price: number) => price / 10 ** security.priceBase
    return { security, reading, money, today: reading.quote.day, text: reading.text }
  }

  function profile(call: Call): CompanyProfile {
    const { security, reading, money, today, text } = open(call)
    const { sector, issuedShares, firstDay } = security
    const industry = sector && market.find(isMainland(security) ? 'sh' : security.market, sector)
    if (!reading.company || !industry) return {}
    const industryChange = quoteFields.pctchng(new Reading(industry, reading.view))
    const { chairman, description, lines, regions, listed } = businessOf(security, industry.name)
    const year = dateOf(today).getUTCFullYear() - 1
    const sales = Math.round(money(reading.company.sales) * issuedShares)
    const rows = (parts: Part[]) =>
      parts.map(({ name, share }) => ({
        main_business: text(name),
        [isMainland(security) ? 'business_income' : 'operating_income']: Math.round(sales * share),
        proportion: Math.round(share * 10_000) / 100,
        ...(isMainland(security)
          ? { crncy_code: text(currencyNames[security.market]), report_period: `${year}1231` }
          : { trading_curr_name: text(currencyNames[security.market]), year }),
      }))
    const composition = { maincompbus: rows(lines), maincomparea: rows(regions) }
    const { holders, accounts } = holdersOf(security)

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
          const concept = conceptSymbol(which)
          if (!market.listOf('hs', concept)?.includes(security)) return []
          const reading2 = new Reading(market.find('sh', concept)!, reading.view)
          return [{ conception_name: text(name), conception_pctchng: quoteFields.pctchng(reading2) }]
        }),
        holder: {
          holder_num: accounts,
          holding_each: Math.round((issuedShares * security.free) / accounts),
          top_share_holder_name: text(holders[0].name),
          top_share_holding_rate: percent(holders[0].share),
          pledge_num: percent(holders[0].share * 0.1),
          share_holding_rate: percent(sum(holders)),
          float_holding_rate: percent(sum(holders.slice(3))),
          organ_holding_rate: percent(sum(holders.filter(({ isFirm }) => isFirm))),
        },
      }
    return {
      ...composition,
      profile: {
        company_name: text(security.name),
        list_date: dateText(Math.max(firstDay, listed)),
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
        info_source: `${year}-12-31`,
      })),
    }
  }

  return {
    'GET /news-basicinfo/api/v1/companyprofile': profile,
    'GET /news-basicinfo/api/v1/a/companyprofile': profile,

    'GET /news-basicinfo/api/v1/stockdetail'(call): SecurityActions {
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
          split && split.day <= today && split.day >= security.firstDay && security.type3 !== RECEIPT
            ? [
                {
                  statements: `拆股：${text([`1股拆为${split.into}股`, `1股拆為${split.into}股`, `1 into ${split.into}`])}`,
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
      return buybacksOf(security, today).map(({ day, shares, amount, high, low }) => ({
        ann_dt: String(dateNumber(dateOf(day + 1))),
        buy_back_sum: shares,
        buy_back_money: money(amount),
        top_price: money(high),
        floor_price: money(low),
        crncy_name: text(currencyNames[security.market]),
      }))
    },

    'GET /news-basicinfo/api/v1/hkwarrant'(call): { list: WarrantFacts[] } {
      const { security, reading, today } = open(call)
      const { contract, firstDay, lastDay, issuedShares } = security
      const terms = reading.contract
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
            ent_ratio: terms.ratio,
            issue_vol: issuedShares,
            listed_date: dateText(firstDay),
            last_trade_day: dateText(lastDay),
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

const percent = (share: number) => Math.round(share * 10_000) / 100
const sum = (parts: { share: number }[]) => parts.reduce((all, { share }) => all + share, 0)
