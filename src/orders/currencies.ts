import type { Decimal } from 'decimal.js'
import { makeI18n } from '../core/texts'

const names: Readonly<Record<string, string | undefined>> = makeI18n({
  HKD: ['港币', '港幣', 'HKD'],
  USD: ['美元', '美元', 'USD'],
  CNY: ['人民币', '人民幣', 'CNY'],
})

export const currencyName = (code: string | undefined) => names[code ?? ''] ?? (code || '--')

/** Amounts by currency, in one text: several have their names. */
export const amountsText = (
  amounts: readonly (readonly [currency: string, amount: Decimal])[],
  write: (amount: Decimal) => string,
) =>
  amounts
    .map(([currency, amount]) =>
      amounts.length > 1 ? `${write(amount)} ${currencyName(currency)}` : write(amount),
    )
    .join('  ')
