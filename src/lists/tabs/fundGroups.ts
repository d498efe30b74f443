/*
 * Loads the kinds of funds and the industries of each in two calls: first the list of groups, then
 * one list per group, all in a single query. The codes asked for differ from those handed out as
 * `value`, which have prefixes of their own.
 */
import { quoteApi } from '../../net/calls/quoteApi'
import type { Choice } from './sectors'

/** Funds of one kind, with the industries by which these divide. */
export interface FundGroup extends Choice {
  industries: Choice[]
}

const RISEN_MOST = { market: 'us', from: 0, sorttype: 1, sortdirection: 1, pagedirection: 0 } as const
const ALL = 2 ** 31 - 1

export async function loadFundGroups(): Promise<FundGroup[]> {
  const groups = await quoteApi.rankList({
    codelist: [{ ...RISEN_MOST, code: 'HOTETFFIRST_ALL', count: ALL, level: 4 }],
  })
  const rows = groups.list[0]?.data.list
  // Without groups there are no lists to ask for, so the second call is left out.
  if (!rows?.length) return []

  const listOf = (group: string) => `HOTETFSECOND_${group}`
  const industries = await quoteApi.rankList({
    codelist: rows.map(({ secuCode }) => ({ ...RISEN_MOST, code: listOf(secuCode), count: 6, level: 0 })),
  })
  // Matched by the code of each list, so the order of the answer does not matter.
  const byList = new Map(industries.list.map(({ data }) => [data.rankCode, data.list ?? []]))
  return rows.map(({ secuCode, chsNameAbbr }) => ({
    value: `HOTETFFIRSTCONS_${secuCode}`,
    name: chsNameAbbr,
    industries: (byList.get(listOf(secuCode)) ?? []).map((industry) => ({
      value: `HOTETFSECONDCONS_${industry.secuCode}`,
      name: industry.chsNameAbbr,
    })),
  }))
}
