/** Applications to exercise options before they end. */
import type { Security } from '../../market/market'

export interface Exercise {
  orderId: string
  option: Security
  quantity: number
  placedAt: number
  /** The broker passes it on then; until that moment it can be cancelled. */
  declaredAt: number
  completedAt: number
  state: 'waiting' | 'declared' | 'completed' | 'cancelled'
}
