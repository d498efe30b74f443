import { isEmpty, type NumberLike } from './numbers'

declare const unit: unique symbol

/**
 * A price or amount as the quote services send it: a whole number, to be divided by 10 to the power of the
 * `priceBase` beside it. No arithmetic takes it for money: the compiler asks for `moneyOf` first.
 */
export interface Scaled {
  readonly [unit]: 'scaled'
}

/** The money that a scaled number stands for; NaN for none. */
export const moneyOf = (value: Scaled | undefined, priceBase: NumberLike): number =>
  isEmpty(value) ? NaN : Number(value) / 10 ** Number(priceBase || 0)

/** How far one of two prices of the same stock lies above the other. */
export const difference = (price: Scaled | undefined, other: Scaled | undefined): Scaled | undefined =>
  isEmpty(price) || isEmpty(other) ? undefined : scaled(Number(price) - Number(other))

/** A whole number as the services would send it. */
export const scaled = (value: number) => value as unknown as Scaled

/** A record of the services as whoever makes it sees it: its prices are whole numbers like others. */
export type Sent<T> = T extends Scaled
  ? number
  : T extends (infer Item)[]
    ? Sent<Item>[]
    : T extends object
      ? { [Field in keyof T]: Sent<T[Field]> }
      : T
