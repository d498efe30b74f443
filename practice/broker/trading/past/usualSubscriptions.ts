import { chance, pickIndex, seedOf } from '../../../market/chance'
import type { PracticeMarket } from '../../../market/market'
import type { FundAccount } from '../../users'
import type { Subscription } from '../subscription'
import { subscriptionCost } from '../subscriptions'

/** Listings longer ago are forgotten. */
const RECENT = 14 * 86_400_000
/** Of all new issues. */
const WANTED = 0.35
const MOST_LOTS = 10
/** Of the cash at hand, for each. */
const SHARE = 0.1

/** What the account has applied for lately. */
export const usualSubscriptions = (market: PracticeMarket, account: FundAccount, now: number) =>
  market.newIssues
    .filter(({ listed }) => listed > now - RECENT)
    .map((issue): Subscription & { dice: number } => {
      const dice = seedOf(account.fundAccount + issue.share.symbol)
      const quantity = issue.share.lot * (1 + pickIndex(dice, -1, MOST_LOTS))
      const placedAt = issue.opens + chance(dice, -2) * (issue.closes - issue.opens)
      return { dice, issue, quantity, amount: subscriptionCost(issue, quantity), placedAt }
    })
    .filter(({ dice, placedAt }) => placedAt < now && chance(dice, -3) < WANTED)
    .filter(({ amount }) => amount.lt(account.cash.HKD * SHARE))
    .sort((a, b) => a.placedAt - b.placedAt)
