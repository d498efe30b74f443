import type { Decimal } from 'decimal.js'
import { currencyNames } from '../quote'

const names: Readonly<Record<string, string | undefined>> = currencyNames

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
