import type Decimal from 'decimal.js'
import type { NewIssue } from '../../market/newIssues'

/** An application for new shares. */
export interface Subscription {
  issue: NewIssue
  quantity: number
  /** What all of it would cost at most. */
  amount: Decimal
  placedAt: number
  /** Shares that were allotted. Nothing before the result is known. */
  allotted?: number
  isCancelled?: boolean
}

export const isOpen = ({ allotted, isCancelled }: Subscription) => allotted === undefined && !isCancelled
