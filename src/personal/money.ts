import { Decimal } from 'decimal.js'
import { isEmpty, type NumberLike } from '../core/numbers'
import { makeI18n } from '../core/texts/texts'

const names = makeI18n({
  0: ['人民币', '人民幣', 'CNH'],
  1: ['美元', '美元', 'USD'],
  2: ['港币', '港幣', 'HKD'],
})

/** The broker's codes of currencies, as text whichever way they came. */
export const CashMoneyType = { cnh: '0', usd: '1', hkd: '2' } as const

export const moneyName = (code: string | number | undefined) =>
  (names as Record<string, string | undefined>)[String(code)] ?? ''

/** What of a balance can be moved: whole cents. Nothing where the broker names no balance. */
export const movableOf = (balance: NumberLike): string | undefined =>
  isEmpty(balance) || !Number.isFinite(Number(balance))
    ? undefined
    : new Decimal(balance!).toFixed(2, Decimal.ROUND_DOWN)

export const moneyChoices = (...codes: string[]) => codes.map((value) => ({ value, label: moneyName(value) }))
