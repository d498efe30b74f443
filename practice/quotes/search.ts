/*
 * Finds securities by what a user typed. Each listing is graded by matchOf, those without a match
 * or outside the conditions of filterOf drop out, and the rest are sorted before a page is cut.
 * Readings are built for the rows of that page alone, while the total counts everything found.
 */
import type { Security } from '../market/market'
import { connectLinks } from '../market/permissions'
import { languageOf, type Call, type Service } from '../service'
import { viewAt, type QuoteDesk } from './desk'
import { pinyinOf } from './pinyin'
import { quoteRow } from './quoteFields'
import { Reading } from './reading'

/** How well a security answers what was typed, 0 for best; nothing when it doesn't. */
function matchOf({ market, symbol, name }: Security, text: string): number | undefined {
  // A market at the end is taken off, so "00700.hk" is looked up as "00700" among Hong Kong
  // stocks. The text must be in lower case already, as the handler makes it.
  const typed = text.endsWith(`.${market}`) ? text.slice(0, -1 - market.length) : text
  const code = symbol.toLowerCase()
  const names = [...name.map((one) => one!.toLowerCase()), ...pinyinOf(name[0])]
  // Hong Kong codes may be typed without their leading zeros: "700" is padded to the length of
  // "00700" and counts as exact. Elsewhere the code must be typed in full.
  const isCode = code === (market === 'hk' ? typed.padStart(code.length, '0') : typed)
  if (isCode || names.includes(typed)) return 0
  // From here on the grades fall: 1 for the beginning of the code, 2 for the beginning of a name
  // or its pinyin, 3 for a match inside either. The first that fits wins, so the order of these
  // lines is the ranking.
  if (code.startsWith(typed)) return 1
  if (names.some((one) => one.startsWith(typed))) return 2
  return code.includes(typed) || names.some((one) => one.includes(typed)) ? 3 : undefined
}

/** The conditions of a search. Each is a list joined by commas, and an empty one excludes nothing. */
function filterOf(params: Call['params']): (security: Security) => boolean {
  const listOf = (name: string) =>
    String(params[name] ?? '')
      .split(',')
      .filter(Boolean)
  /** Codes come with zeros before them, as "01", or without. */
  const lists = (name: string, value: string | number) =>
    listOf(name).some((one) => one === value || Number(one) === value)
  // An empty list lets everything through here, whereas lacks needs no such case: nothing is on an
  // empty list.
  const holds = (name: string, value: string | number) => !listOf(name).length || lists(name, value)
  const lacks = (name: string, value: string | number) => !lists(name, value)
  return (security) => {
    // The wider types are the leading digits of type3: 10102 has type1 1 and type2 101.
    const { market, type3 } = security
    const isMainlandStock = (market === 'sh' || market === 'sz') && type3 < 20_000
    return (
      holds('mkts', market) &&
      lacks('excludeMkts', market) &&
      holds('type1', Math.floor(type3 / 10_000)) &&
      holds('type2', Math.floor(type3 / 100)) &&
      holds('type3', type3) &&
      lacks('excludetype3', type3) &&
      !(Number(params.excludeNotSHSC) === 1 && isMainlandStock && !connectLinks(security))
    )
  }
}

const props = ['name', 'type1', 'type2', 'type3', 'exchange', 'listSector', 'greyFlag']

/** By code, name or pinyin; the busier of two equal matches comes first. */
export const search = ({ market }: QuoteDesk): Service => ({
  'GET /quotes-search/api/v1/search': ({ params, headers }) => {
    const typed = String(params.q ?? '')
      .trim()
      .toLowerCase()
    const isWanted = filterOf(params)
    const from = Number(params.from ?? 0)
    // Empty text would be the beginning of every code, so it is answered with nothing instead.
    const found = typed
      ? [...market.listings.values()]
          .map((security) => ({ security, match: matchOf(security, typed) }))
          .filter(({ security, match }) => match !== undefined && isWanted(security))
          .sort((a, b) => a.match! - b.match! || b.security.turnover - a.security.turnover)
      : []
    const view = viewAt(market, 0, languageOf(headers))
    return {
      total: found.length,
      list: found
        .slice(from, from + Number(params.size ?? 20))
        .map(({ security }) => quoteRow(new Reading(security, view), props)),
    }
  },
})
