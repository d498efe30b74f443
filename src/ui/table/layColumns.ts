import type { TableColumn } from './column'

type Sized = Pick<TableColumn<never>, 'width' | 'leastWidth'>

const fullOf = ({ width = 0 }: Sized) => width
const leastOf = (column: Sized) => column.leastWidth ?? fullOf(column)
const sum = (columns: readonly Sized[], widthOf: (column: Sized) => number) =>
  columns.reduce((all, column) => all + widthOf(column), 0)

/**
 * Columns as wide as a table of that width has room for: in a narrow one they give way down to their least widths,
 * and in a wide one those on the right share what is left.
 */
export function layColumns<Left extends Sized, Right extends Sized>(
  left: readonly Left[],
  right: readonly Right[],
  room: number,
) {
  const all = [...left, ...right]
  const full = sum(all, fullOf)
  const give = full - sum(all, leastOf)
  const cut = give && Math.min(1, Math.max(0, full - room) / give)
  const stretch = Math.max(1, (room - sum(left, fullOf)) / sum(right, fullOf))
  const lay = <Column extends Sized>(columns: readonly Column[], factor: number) =>
    columns.map((column) => {
      const width = fullOf(column) - cut * (fullOf(column) - leastOf(column))
      return { ...column, width: Math.floor(width * factor) }
    })
  return { leftColumns: lay(left, 1), rightColumns: lay(right, stretch) }
}
