/** A point on the upper half of a circle: 0 on the left, 1 on the right. */
export function pointAt(share: number, radius: number): [x: number, y: number] {
  const angle = Math.PI * (1 - share)
  return [radius * Math.cos(angle), -radius * Math.sin(angle)]
}

const pathTo = (point: readonly number[]) => point.map((value) => value.toFixed(2)).join(' ')

/** A line along the radius. */
export const spoke = (share: number, inner: number, outer: number) =>
  `M${pathTo(pointAt(share, inner))}L${pathTo(pointAt(share, outer))}`

interface Segment {
  from: number
  to: number
}

/** Where each part of a whole begins and ends. Without a whole nothing has any length. */
export function toSegments(values: readonly number[]): Segment[] {
  const sizes = values.map((value) => Math.max(0, value))
  const sum = sizes.reduce((all, size) => all + size, 0)
  let end = 0
  return sizes.map((size) => {
    const from = end
    end += sum && size / sum
    return { from, to: end }
  })
}

/** A piece of the ring between two radii. */
export function ringPiece({ from, to }: Segment, inner: number, outer: number): string {
  const arc = (radius: number, sweep: 0 | 1, end: number) =>
    `A${radius} ${radius} 0 0 ${sweep} ${pathTo(pointAt(end, radius))}`
  return `M${pathTo(pointAt(from, outer))}${arc(outer, 1, to)}L${pathTo(pointAt(to, inner))}${arc(inner, 0, from)}z`
}
