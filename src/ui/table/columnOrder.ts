import { at } from '../../core/at'
import { nameOf } from './column'

/** The list with the item at `from` moved to `to`. */
export function moveItem<T>(list: readonly T[], from: number, to: number): T[] {
  const moved = [...list]
  moved.splice(to, 0, ...moved.splice(from, 1))
  return moved
}

/** The same for rows of which some belong to the one above them: they move together. */
export function moveGroup<T>(
  list: readonly T[],
  from: number,
  to: number,
  isAttached: (item: T) => boolean | undefined,
): T[] {
  const groups: T[][] = []
  for (const item of list)
    if (groups.length && isAttached(item)) groups.at(-1)!.push(item)
    else groups.push([item])
  const groupAt = (index: number) => groups.findIndex((group) => group.includes(at(list, index)))
  return moveItem(groups, groupAt(from), groupAt(to)).flat()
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
