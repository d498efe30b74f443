/**
 * What comes from outside or was stored once may be anything. A check makes the value that the program works with, or
 * nothing where it is damaged. Numbers may be written as text, and text that is a code as a number.
 */
export type Check<T> = (value: unknown) => T | undefined

export const text: Check<string> = (value) =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : undefined

export const number: Check<number> = (value) =>
  (typeof value === 'number' || (typeof value === 'string' && value.trim())) && Number.isFinite(Number(value))
    ? Number(value)
    : undefined

export const flag: Check<boolean> = (value) => (typeof value === 'boolean' ? value : undefined)

export const textLike =
  (form: RegExp): Check<string> =>
  (value) =>
    typeof value === 'string' && form.test(value) ? value : undefined

export const oneOf =
  <const T extends string | number | boolean>(...values: T[]): Check<T> =>
  (value) =>
    values.find((one) => one === value) ??
    values.find((one) => String(one) === value || one === String(value))

/** What is whole in a damaged list stays. */
export const listOf =
  <T>(check: Check<T>): Check<T[]> =>
  (value) => {
    if (!Array.isArray(value)) return undefined
    const whole = value.map(check).filter((entry) => entry !== undefined)
    return whole.length || !value.length ? whole : undefined
  }

/** For lists in which the place of an entry counts. */
export const rowOf =
  <T>(check: Check<T>): Check<T[]> =>
  (value) => {
    const row = listOf(check)(value)
    return row?.length === (value as unknown[])?.length ? row : undefined
  }

const isObject = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

export const mapOf =
  <T>(check: Check<T>): Check<Record<string, T>> =>
  (value) => {
    if (!isObject(value)) return undefined
    const entries = Object.entries(value).map(([name, part]) => [name, check(part)] as const)
    return Object.fromEntries(entries.filter((entry): entry is [string, T] => entry[1] !== undefined))
  }

type Checks<T> = { [K in keyof T]-?: Check<T[K]> }

/** Further fields stay as they are. */
export const record = <T extends object, Optional extends object = object>(
  fields: Checks<T>,
  optional = {} as Checks<Optional>,
): Check<T & Partial<Optional>> => {
  const needed = Object.entries(fields) as [string, Check<unknown>][]
  const others = Object.entries(optional) as [string, Check<unknown>][]
  return (value) => {
    if (!isObject(value)) return undefined
    const given = others.filter(([name]) => value[name] !== undefined)
    const found = needed.length || given.length ? { ...value } : value
    for (const [name, check] of [...needed, ...given])
      if ((found[name] = check(value[name])) === undefined) return undefined
    return found as T & Partial<Optional>
  }
}

/**
 * An answer, or a record in one. Servers leave out what is empty: a missing record has nothing in it. A damaged one of
 * its `numbers` or `texts` has no value. What is no record at all is damage: nobody may take it for "there is none".
 */
export const recordOrNone = <T extends object>(
  numbers: readonly (keyof NoInfer<T>)[] = [],
  parts: Partial<Checks<NoInfer<T>>> = {},
  texts: readonly (keyof NoInfer<T>)[] = [],
): Check<T> => {
  const whole = record(parts as Checks<T>)
  const plain = [
    ...numbers.map((name) => [name, number] as const),
    ...texts.map((name) => [name, text] as const),
  ]
  return (value = {}) => {
    const found = whole(value)
    if (!found || !plain.length) return found
    const read = found === value ? { ...found } : found
    for (const [name, check] of plain) if (name in read) read[name] = check(read[name]) as T[keyof T]
    return read
  }
}

/** A list of numbers or texts in an answer, or of records whose places count. A missing one is empty. */
export const valuesOrNone =
  <T>(check: Check<T>): Check<T[]> =>
  (value = []) =>
    listOf(check)(value)

function isEmpty(entry: unknown): boolean {
  if (!isObject(entry)) return false
  for (const _name in entry) return false
  return true
}

/** A list of records in an answer, of which the same holds. Those with nothing in them are left out. */
export const listOrNone = <T extends object>(...entry: Parameters<typeof recordOrNone<T>>): Check<T[]> => {
  const entries = valuesOrNone(recordOrNone<T>(...entry))
  return (value) => entries(Array.isArray(value) ? value.filter((one) => !isEmpty(one)) : value)
}

export const either =
  <A, B>(one: Check<A>, other: Check<B>): Check<A | B> =>
  (value) =>
    one(value) ?? other(value)

/** A value that was written as JSON. */
export const json =
  <T>(check: Check<T>): Check<T> =>
  (value) => {
    try {
      return check(JSON.parse(value as string))
    } catch {
      return undefined
    }
  }
