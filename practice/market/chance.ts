/**
 * The market's dice. They are functions, not a sequence: the same numbers always give the same throw, so
 * any moment of any stock can be looked at without living through the time before it.
 */

/** A whole number from 0 to 2^32 - 1. */
export function throwDice(seed: number, which: number): number {
  let h = Math.imul(seed ^ Math.imul(which + 1, 0x9e3779b1), 0x85ebca6b)
  h ^= h >>> 15
  h = Math.imul(h, 0xc2b2ae35)
  h ^= h >>> 13
  h = Math.imul(h, 0x27d4eb2f)
  return (h ^ (h >>> 16)) >>> 0
}

/** Evenly from 0 to just below 1. */
export const chance = (seed: number, which: number) => throwDice(seed, which) / 2 ** 32

/** A whole number from 0 to just below `count`. */
export const pickIndex = (seed: number, which: number, count: number) =>
  Math.floor(chance(seed, which) * count)

/** One of a list that is not empty. */
export const pick = <T>(list: readonly T[], seed: number, which: number) =>
  list[pickIndex(seed, which, list.length)]!

/** Around 0 with a deviation of 1, as a bell curve, and never beyond 3.5. */
export function bell(seed: number, which: number): number {
  const h = throwDice(seed, which)
  return ((h & 255) + ((h >>> 8) & 255) + ((h >>> 16) & 255) + (h >>> 24) - 510) / 147.8
}

/** A seed from a text. */
export function seedOf(text: string): number {
  let seed = 0
  for (let i = 0; i < text.length; i++) seed = throwDice(seed, text.charCodeAt(i))
  return seed
}

/** Dice of somebody who often does as the crowd does. */
export class Dice {
  constructor(
    readonly seed: number,
    private readonly crowd: number,
    /** How often, from 0 to 1. */
    private readonly follows: number,
  ) {}

  throw(which: number): number {
    const own = throwDice(this.seed, which)
    return own < this.follows * 2 ** 32 ? throwDice(this.crowd, which) : own
  }

  /** Dice for one thing of many, which the crowd has too. */
  of(which: number): Dice {
    return new Dice(throwDice(this.seed, which), throwDice(this.crowd, which), this.follows)
  }
}
