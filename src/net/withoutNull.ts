/**
 * What a server doesn't have it leaves out, or writes as `null`. Here it is left out of records, and of lists of
 * records. Among plain numbers or texts a `null` keeps its place, as the place tells what a value is.
 */
export function withoutNull<T>(value: T): T
export function withoutNull(value: unknown): unknown {
  if (typeof value !== 'object' || value === null) return value
  if (Array.isArray(value)) return withoutNullEntries(value)

  // An answer may hold tens of thousands of records: only those with a `null` are made anew.
  const record = value as Record<string, unknown>
  let isWhole = true
  for (const name in record) {
    const part = record[name]
    if (part === null) isWhole = false
    else if (typeof part === 'object') record[name] = withoutNull(part)
  }
  if (isWhole) return record
  const rest: Record<string, unknown> = {}
  for (const name in record) if (record[name] !== null) rest[name] = record[name]
  return rest
}

function withoutNullEntries(list: unknown[]): unknown[] {
  let hasNull = false
  let hasPlain = false
  for (let place = 0; place < list.length; place++) {
    const entry = list[place]
    if (entry === null) hasNull = true
    else if (typeof entry === 'object') list[place] = withoutNull(entry)
    else hasPlain = true
  }
  return hasNull && !hasPlain ? list.filter((entry) => entry !== null) : list
}
