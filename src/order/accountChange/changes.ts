import { Decimal } from 'decimal.js'
import { makeI18n } from '../../core/texts/texts'
import { isEmpty } from '../../core/numbers'
import type { AccountChange } from '../../net/trade/orderApi'

const t = makeI18n({
  netAsset: ['综合净资产', '綜合淨資產', 'Comprehensive net assets'],
  initMarginValue: ['初始保证金', '初始保證金', 'Initial margin'],
  maintainMarginValue: ['维持保证金', '維持保證金', 'Maintenance margin'],
  enableBalance: ['最大购买力', '最大購買力', 'Maximum purchasing power'],
  fetchBalance: ['最大可提', '最大可提', 'Maximum Withdrawable Funds'],
})

/** How an account stands after an order. `money`: what the order brings, below 0 what it takes. */
export function changesOf(account: Partial<AccountChange> | null, money: Decimal, fees: Decimal) {
  const none = new Decimal(0)
  const changes: Record<keyof AccountChange, Decimal> = {
    netAsset: none.minus(fees),
    initMarginValue: none,
    maintainMarginValue: none,
    enableBalance: money,
    fetchBalance: money.minus(fees),
  }
  return Object.entries(changes).map(([name, change]) => {
    const now = account?.[name as keyof AccountChange]
    return {
      label: t[name as keyof AccountChange],
      now,
      after: isEmpty(now) ? undefined : change.plus(now),
      change,
    }
  })
}
