/**
 * Companies on their way to Hong Kong's exchange. One is listed every day, after a fortnight of a set course: they
 * can be subscribed to, wait, are allotted, trade on the grey market, and from then on like all others.
 */
import { chance, seedOf } from './chance'
import { createStock, RECENT, stockVenues, type Company } from './companies'
import { exchanges, type Day } from './exchanges'
import { closeOn } from './history'
import type { Security } from './security'

export interface NewIssue {
  /** What the grey market trades; it becomes the share on the exchange. */
  early: Security
  share: Security
  /** At which the shares are sold, as the market writes prices, and the range that was named before. */
  price: number
  lowest?: number
  highest: number
  /** Of the applications for a single lot so many get it. */
  oneLot: number
  /** When each part of its way begins. */
  opens: number
  closes: number
  allotted: number
  listed: number
}

/** In days before the listing. In practice the grey market has two evenings, so that there always is one. */
const OPENS = 9
const CLOSES = 5
const GREY = 2

/** Their codes follow each other, past those that others have. */
const FIRST_CODE = 3402

/** Returns those that people know of on a day, the oldest first. */
export function createNewIssues(companies: Omit<Company, 'rank'>[], isTaken: (symbol: string) => boolean) {
  const issues: NewIssue[] = []
  let code = FIRST_CODE
  function nextSymbol(): string {
    const symbol = String(code++).padStart(5, '0')
    return isTaken(symbol) ? nextSymbol() : symbol
  }
  return (today: Day): NewIssue[] => {
    const count = Math.max(0, today + OPENS - RECENT)
    while (issues.length < count) {
      const which = issues.length
      issues.push(createIssue(nextSymbol(), RECENT + 1 + which, companies[which % companies.length]!))
    }
    return issues.slice(0, count)
  }
}

function createIssue(symbol: string, day: Day, company: Omit<Company, 'rank'>): NewIssue {
  const seed = seedOf(symbol)
  const share: Security = {
    ...createStock('hk', symbol, stockVenues.hkMain, { ...company, rank: 0.15 + 0.7 * chance(seed, 1) }),
    ...{ firstDay: day, lastDay: Infinity, split: undefined, dividend: { yield: 0, phase: 0 } },
  }
  const { ladder, turnover } = share
  const near = (price: number, times: number) => ladder.priceAt(ladder.indexOf(price * times))
  const price = near(ladder.priceAt(closeOn(share, day - GREY)), 0.75 + 0.4 * chance(seed, 2))
  const hasRange = chance(seed, 3) < 0.6

  const opening = (before: number) => exchanges.hk.stretches(day - before)[0].opens
  const issue: NewIssue = {
    early: {
      ...share,
      ...stockVenues.hkGrey,
      ...{ board: undefined, turnover: turnover / 10, firstDay: day - GREY, lastDay: day - 1 },
    },
    share,
    price,
    lowest: hasRange ? near(price, 0.85) : undefined,
    highest: hasRange ? near(price, 1.05) : price,
    oneLot: 0.03 + 0.97 * chance(seed, 4) ** 2,
    opens: opening(OPENS),
    closes: opening(CLOSES),
    allotted: exchanges.hk.stretches(day - GREY).at(-1)!.closes,
    listed: opening(0),
  }
  issue.early.issue = issue
  share.issue = issue
  return issue
}
