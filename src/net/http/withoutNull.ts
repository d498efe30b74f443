/**
 * What a server doesn't have it leaves out, or writes as `null`. That is `undefined` from here on, and nothing moves. A
 * field stays: laid over an older record, it takes that one's value away. In a list of records an empty one takes the
 * place, and among plain numbers or texts `null` stays.
 */
export function withoutNull<T>(value: T): T
export function withoutNull(value: unknown): unknown {
  if (typeof value !== 'object' || value === null) return value ?? undefined
  if (Array.isArray(value)) return withoutNullEntries(value)

  const record = value as Record<string, unknown>
  for (const name in record) {
    const part = record[name]
    if (typeof part === 'object') record[name] = withoutNull(part)
  }
  return record
}

function withoutNullEntries(list: unknown[]): unknown[] {
  let hasNull = false
  for (let place = 0; place < list.length; place++) {
    const entry = list[place]
    if (entry === null) hasNull = true
    else if (typeof entry === 'object') list[place] = withoutNull(entry)
  }
  if (!hasNull) return list

  const other = list.find((entry) => entry !== null)
  if (other === undefined) return []
  if (typeof other !== 'object') return list
  return list.map((entry) => entry ?? (Array.isArray(other) ? [] : {}))
}
