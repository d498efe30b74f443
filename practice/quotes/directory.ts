/*
 * Serves reference data that doesn't depend on the user's quote rights: price steps, broker names,
 * which symbols exist, and sectors grouped by initial letter. The sector answers first pick
 * securities from the market's listings by a range of symbols, then nest them by language, market
 * and letter. The listings are filtered anew on each request.
 */
import { hkBrokers } from '../market/hkBrokers'
import { ladders } from '../market/priceLadder'
import type { Security } from '../market/market'
import type { Service } from '../service'
import type { QuoteDesk } from './desk'
import { pinyinOf } from './pinyin'

/**
 * Steps are in thousandths, as priceBase says. Markets other than `hk` and `sg` get a single rung
 * with the step 10, which is 0.01 in money.
 */
export const spreads: Service = {
  'GET /api/v2-1/spreadtable': ({ params: { market } }) => ({
    priceBase: 3,
    spreadTabe:
      market === 'hk'
        ? [
            { stc: 1, data: ladders.hkShares.rungs },
            { stc: 2, data: ladders.hkFunds.rungs },
          ]
        : [{ stc: 1, data: market === 'sg' ? ladders.sg.rungs : [{ from: 0, to: 1e12, value: 10 }] }],
  }),
}

type Language = 'cn' | 'tc' | 'en'
/**
 * The positions of the languages in a security's `name`. The order of the keys is also the order
 * of the languages in the answer.
 */
const languages: Record<Language, number> = { cn: 0, tc: 1, en: 2 }

/** Sectors of a market by the letters under which people look for them, in three languages. */
function directoryOf(markets: Record<string, Security[]>, nameField: string, codeField: string) {
  const entriesOf = (language: Language, sectors: Security[]) => {
    const map: Record<string, object[]> = {}
    for (const { name, id } of sectors) {
      const text = name[languages[language]]!
      // Both Chinese versions take the letter from name[0], so a sector stands under the same
      // letter in `cn` and `tc`, though the text shown differs.
      const letter = language === 'en' ? text.charAt(0) : pinyinOf(name[0])[1].charAt(0)
      ;(map[letter.toUpperCase()] ??= []).push({ [codeField]: id, [nameField]: text })
    }
    // Only the letters are sorted. Within a letter the sectors keep the order of the listings.
    return { map: Object.fromEntries(Object.entries(map).sort(([a], [b]) => (a < b ? -1 : 1))) }
  }
  return Object.fromEntries(
    (Object.keys(languages) as Language[]).map((language) => [
      language,
      Object.fromEntries(
        Object.entries(markets).map(([market, sectors]) => [market, entriesOf(language, sectors)]),
      ),
    ]),
  )
}

/** What is listed: validity, sectors, brokers. */
export function directory({ market }: QuoteDesk): Service {
  // Symbols compare as text, with `from` included and `to` left out. From BK1 to BK2 therefore
  // means every symbol that begins with BK1: BK1999 is in, BK2 is not.
  const sectorsOf = (code: string, from: string, to: string) =>
    [...market.listings.values()].filter(
      (one) => one.market === code && one.type3 > 90_000 && one.symbol >= from && one.symbol < to,
    )
  const industries = (code: string) => sectorsOf(code, 'BK1', 'BK2')
  return {
    'POST /news-basicinfo/api/v2/isvalidsecurity': ({ params }) => ({
      list: (params.list as { market: string; symbol: string }[]).map(({ market: code, symbol }) => ({
        market: code,
        symbol,
        isValid: market.find(code, symbol) !== undefined,
      })),
    }),

    'GET /news-configserver/api/v1/query/broker_release_list': () => ({
      broker_list: hkBrokers.map(({ name, numbers, settlement }) => ({
        broker_code: numbers.join(','),
        participant_id_settle: settlement,
        simplified_abb_name: name[0],
        traditional_abb_name: name[1],
        english_abb_name: name[2],
      })),
    }),

    'GET /news-basicinfo/api/v1/industrycategory/stocknum': () =>
      directoryOf(
        { a: industries('sh'), hk: industries('hk'), us: industries('us'), sg: industries('sg') },
        'industry_name',
        'industry_code_kq',
      ),
    'GET /quotes-basic-service/api/v1/conception-stocknum': () =>
      directoryOf({ a: sectorsOf('sh', 'BK2', 'BK3') }, 'conception_name', 'conception_code_kq'),
  }
}
