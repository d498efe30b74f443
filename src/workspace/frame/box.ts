export interface Size {
  width: number
  height: number
}

/** Where a panel lies in its area, in pixels. */
export interface Box extends Size {
  x: number
  y: number
}

export interface SizeLimits {
  min: Size
  max: Size
}

const HEAD_HEIGHT = 33
/** So much of a head stays where the pointer can take it. */
const REACH = 60

/** What a press on an edge or a corner moves. */
export const EDGES = ['t-l', 't', 't-r', 'r', 'b-r', 'b', 'b-l', 'l'] as const
export type Edges = (typeof EDGES)[number]

const between = (value: number, least: number, most: number) => Math.max(least, Math.min(value, most))

/** The nearest place at which the user can still take hold of the panel. */
export function keepInReach(box: Box, area: Size): Box {
  const height = Math.min(box.height, Math.max(area.height, HEAD_HEIGHT))
  return {
    width: box.width,
    height,
    x: between(box.x, 0, Math.max(0, area.width - REACH)),
    y: between(box.y, 0, Math.max(0, area.height - HEAD_HEIGHT)),
  }
}

/**
 * A box that nobody has placed yet ends with the area, as far as that leaves enough of it, and above the heads of
 * `others` that belong below it: they stay in reach there.
 */
export function fitInto(box: Box, area: Size, { min }: SizeLimits, others: Box[] = []): Box {
  const isBelow = ({ x, y, width }: Box) =>
    y >= box.y + box.height && x < box.x + box.width && x + width > box.x
  const bottom = area.height - (others.some(isBelow) ? HEAD_HEIGHT : 0)
  return {
    ...box,
    width: Math.max(min.width, Math.min(box.width, area.width - box.x)),
    height: Math.max(min.height, Math.min(box.height, bottom - box.y)),
  }
}

/** The box after its edges have followed the pointer. The opposite edges stay. */
export function resize(box: Box, edges: Edges, x: number, y: number, { min, max }: SizeLimits): Box {
  const moved = edges.split('-')
  const isLeft = moved.includes('l')
  const isTop = moved.includes('t')
  const wider = isLeft ? -x : moved.includes('r') ? x : 0
  const higher = isTop ? -y : moved.includes('b') ? y : 0
  // An edge that is drawn to the left or upwards ends with the area.
  const width = between(
    box.width + wider,
    min.width,
    isLeft ? Math.min(max.width, box.x + box.width) : max.width,
  )
  const height = between(
    box.height + higher,
    min.height,
    isTop ? Math.min(max.height, box.y + box.height) : max.height,
  )
  return {
    width,
    height,
    x: isLeft ? box.x + box.width - width : box.x,
    y: isTop ? box.y + box.height - height : box.y,
  }
}
