import { nameOf } from './column'

/** The list with the item at `from` moved to `to`. */
export function moveItem<T>(list: readonly T[], from: number, to: number): T[] {
  const moved = [...list]
  moved.splice(to, 0, ...moved.splice(from, 1))
  return moved
}

/** Puts columns in a stored order, their names joined by "|". New ones follow at the end. */
export function orderColumns<Column extends { key: string; name?: string }>(
  columns: readonly Column[],
  stored: string | undefined,
): Column[] {
  if (!stored) return [...columns]
  const named = [...new Set(stored.split('|'))]
    .map((name) => columns.find((column) => nameOf(column) === name))
    .filter((column) => column !== undefined)
  return [...named, ...columns.filter((column) => !named.includes(column))]
}
