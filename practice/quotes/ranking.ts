/*
 * Answers a batch of ranking queries. Each query names a list of the practice market; its members
 * become Readings under one view, are sorted by one column and cut to a page of rows. The
 * overnight list takes its own path, where a row is a pair of day and night. Both paths order
 * their readings through sortBy, and the columns come from rankFields. An unknown list or column
 * throws a Refusal, and as the batch is mapped in one go, one such query refuses the whole call.
 */
import { Refusal, type Call, type Service } from '../service'
import { breadthOf } from './breadth'
import type { QuoteDesk } from './desk'
import { readOvernight } from './overnight'
import { rankFields, scaledFields, sortFields, type RankField } from './rankFields'
import { Reading } from './reading'

interface RankQuery {
  market: string
  code: string
  from?: number
  count?: number
  sorttype?: number
  /** 1 from the largest, 0 from the smallest. */
  sortdirection?: number
  /** In the overnight list: 4 to sort by what happened in the night. */
  session?: number
}

const OVERNIGHT = 'USNIG_ALL'

/** Lists of stocks in the order of any of their columns, and how the whole list has moved. */
export function ranking({ market, viewOf }: QuoteDesk): Service {
  function rank(query: RankQuery, call: Call) {
    const { code, from = 0, count = 50, sorttype = 1, sortdirection = 1 } = query
    const members = market.listOf(query.market, code)
    if (!members) throw new Refusal(404002, `The practice market has no list ${code} of ${query.market} yet.`)
    // AH_ALL has a single order, so a sorttype sent with it is ignored.
    const field = code === 'AH_ALL' ? 'ahPriceSpreadRate' : sortFields[sorttype]
    if (!field) throw new Refusal(404003, `The practice market does not rank by ${sorttype} yet.`)

    // The call's own params hold the whole batch, so viewOf gets a copy of the call whose params
    // are this one query.
    const view = viewOf(query, { ...call, params: { ...query } })
    const readings = members.map((security) => new Reading(security, view))
    if (code === OVERNIGHT)
      return { level: view.level, showLevel: view.level, data: rankNights(readings, field, query) }
    // The whole list is sorted before the cut, so that pages join up: from 50 with count 50 gives
    // places 51 to 100. The breadth below is taken from all readings, not from the page.
    const page = sortBy(field, readings, sortdirection === 1).slice(from, from + count)
    const list = page.map((reading) =>
      isSector(reading) ? { ...rankRow(reading), ...sectorPart(reading) } : rankRow(reading),
    )
    return {
      level: view.level,
      showLevel: view.level,
      data: { rankCode: code, from, list, ...breadthOf(readings) },
    }
  }

  return {
    'POST /api/v2-2/rank': (call) => ({
      list: (call.params.codelist as RankQuery[]).map((query) => rank(query, call)),
    }),
  }
}

const isSector = ({ security }: Reading) => security.type3 > 90_000

/** What a sector's row tells of its members. */
function sectorPart({ security, members = [], breadth }: Reading) {
  // Without members the list is empty, leader is undefined, and leadStock is left without a value.
  const [leader] = sortBy('pctChng', members, true)
  return {
    kqCode: security.symbol,
    rise: breadth?.up,
    draw: breadth?.unchange,
    fall: breadth?.down,
    leadStock: leader && rankRow(leader, ['chsNameAbbr', 'pctChng', 'trdMarket', 'secuCode']),
  }
}

const allFields = Object.keys(rankFields) as RankField[]

const rankRow = (reading: Reading, fields = allFields) =>
  Object.fromEntries(fields.map((field) => [field, rankFields[field](reading)]))

/** Pairs of the day's row and that of the night. */
function rankNights(readings: Reading[], field: RankField, query: RankQuery) {
  const { code, from = 0, count = 50, sortdirection = 1, session } = query
  // Keyed by the night's reading, because a list sorted by night must find its way back to the
  // day's row.
  const nights = new Map(readings.map((day) => [readOvernight(day), day]))
  const isByNight = session === 4
  const sorted = sortBy(field, isByNight ? [...nights.keys()] : readings, sortdirection === 1)
  // When sorted by day, the reading is no key of the map and stands for itself.
  const dayOf = (reading: Reading) => nights.get(reading) ?? reading
  const nightList = sorted.slice(from, from + count).map((reading) => ({
    mid: rankRow(dayOf(reading)),
    night: rankRow(isByNight ? reading : readOvernight(reading)),
  }))
  return { rankCode: code, from, total: readings.length, nightList }
}

/** Those without a value come last, whatever the direction. */
function sortBy(field: RankField, readings: Reading[], isDescending: boolean): Reading[] {
  const read = rankFields[field] as (reading: Reading) => number | string | undefined
  const keyOf = (reading: Reading) => {
    const value = read(reading)
    // Names are in the order of their letters, Chinese ones in that of their pinyin.
    if (field === 'chsNameAbbr') return reading.security.name[2]
    // Scaled columns count in units of the security's own priceBase, which may differ within a
    // list: 12345 at a priceBase of 3 compares as 12.345.
    return scaledFields.has(field) ? Number(value) / 10 ** reading.security.priceBase : value
  }
  const sign = isDescending ? -1 : 1
  return readings
    .map((reading) => ({ reading, key: keyOf(reading) }))
    .sort((a, b) => {
      if (a.key === undefined || b.key === undefined)
        return Number(a.key === undefined) - Number(b.key === undefined)
      // Equal keys give 0, and as the sort is stable they keep the order of the list in both
      // directions.
      return a.key < b.key ? -sign : a.key > b.key ? sign : 0
    })
    .map(({ reading }) => reading)
}
