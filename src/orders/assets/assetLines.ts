import { Decimal } from 'decimal.js'
import { $bus } from '../../core/session/bus'
import { formatNumberComma, isEmpty, type NumberLike } from '../../core/numbers'
import type { AssetDetailRecord, CashDetail } from '../../net/trade/assetRecords'
import { tradeSwitches, type DisplayCurrency } from '../../trade'
import type { LivePosition } from '../positions/useLivePositions'
import { amountsText } from '../currencies'
import { amountOf, isPriced, totalOf } from '../positions/worth'
import { tradeTexts as t } from '../texts'

interface AssetLine {
  label: string
  value: string
}

const NOTHING = new Decimal(0)

const money = (amount: NumberLike | Decimal, hasSign = false) =>
  formatNumberComma(isEmpty(amount) ? '' : amountOf(amount).toFixed(2), { decimal: 2, hasSign, def: '--' })

const line = (label: string, amount: NumberLike | Decimal): AssetLine => ({ label, value: money(amount) })

/** The account as a whole. `record` is in the currency shown; without one nothing is known yet. */
export function accountLines(
  record: AssetDetailRecord | undefined,
  positions: readonly LivePosition[],
  currency: DisplayCurrency,
): AssetLine[] {
  const total = (amountIn: (position: LivePosition) => Decimal) => [
    ...(record ? totalOf(positions, amountIn, currency, record.exchangeRateMap) : []),
  ]
  const sum = (label: string, amountIn: (position: LivePosition) => Decimal, hasSign = false): AssetLine => ({
    label,
    value: amountsText(total(amountIn), (amount) => money(amount, hasSign)) || '--',
  })
  const valueOf = ({ worth }: LivePosition) => worth.value
  const value = total(valueOf)
  const assets = value.length === 1 && amountOf(record!.cashBalance).plus(value[0]![1])
  const today = ({ market, worth }: LivePosition) => (isPriced(market) ? worth.today : NOTHING)

  const lines: (AssetLine | false)[] = [
    // Should a price or an exchange rate be missing, the broker's own sum still stands.
    line(t.totalAssets, assets && !assets.isNaN() ? assets : record?.asset),
    line(t.cashBalance, record?.cashBalance),
    sum(t.totalValue, valueOf),
    sum(t.previousValue, ({ worth }) => worth.previous),
    sum(t.totalProfit, ({ worth }) => worth.profit, true),
    sum(t.todayProfit, today, true),
    Number($bus.appType) !== 68 &&
      sum(t.mortgageValue, ({ worth }) => (worth.mortgage.isNaN() ? NOTHING : worth.mortgage)),
    line(t.purchasePower, record?.purchasePower),
    !isEmpty(record?.limitPurchasePower) && line(t.purchaseLimit, record?.limitPurchasePower),
    !isEmpty(record?.limitLoan) && line(t.loanLimit, record?.limitLoan),
    !!tradeSwitches().available_purchase_loan && line(t.availableLoan, record?.creditAmount),
    line(t.frozenCash, record?.frozenBalance),
    line(t.pendingPurchases, record?.orderOnHoldBalance),
  ]
  return lines.filter((one) => !!one)
}

const cash: [label: string, currency: DisplayCurrency, key: keyof CashDetail][] = [
  [t.cashHKD, 'HKD', 'cashBalance'],
  [t.cashUSD, 'USD', 'cashBalance'],
  [t.cashCNY, 'CNY', 'cashBalance'],
  [t.withdrawableHKD, 'HKD', 'withDrawBalance'],
  [t.withdrawableUSD, 'USD', 'withDrawBalance'],
  [t.withdrawableCNY, 'CNY', 'withDrawBalance'],
  [t.inTransitHKD, 'HKD', 'onWayBalance'],
  [t.inTransitUSD, 'USD', 'onWayBalance'],
]

/** The cash of each currency, in itself. */
export const cashLines = (record: AssetDetailRecord | undefined): AssetLine[] =>
  cash.map(([label, currency, key]) =>
    line(label, record?.cashDetailList?.find((entry) => entry.currency === currency)?.[key]),
  )
