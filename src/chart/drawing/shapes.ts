import type { Point } from './chartPlane'

export interface Shape {
  /** Presses of the button that draw it. */
  presses: number
  /** Ways in which a point of it can be moved on its own. */
  axes: 'xy' | 'x' | 'y' | ''
  /** An arrow of one length, whatever the scale: how far its tail lies below the head. */
  tail?: number
  outline(points: readonly Point[]): string
}

const HEAD = 8

type Ends = readonly [Point, Point]

const line = (points: readonly Point[]) => `M${points.map((point) => point.join(' ')).join('L')}`

function arrow([tail, head]: Ends) {
  const [x, y] = [head[0] - tail[0], head[1] - tail[1]]
  const length = Math.hypot(x, y)
  if (!length) return line([tail, head])
  const forth = (x / length) * HEAD
  const aside = (y / length) * HEAD
  const left: Point = [head[0] - forth + aside, head[1] - aside - forth]
  const right: Point = [head[0] - forth - aside, head[1] - aside + forth]
  return line([tail, head]) + line([left, head, right])
}

function circle([[x, y], [end]]: Ends) {
  const radius = Math.abs(end - x) / 2
  const half = `A${radius} ${radius} 0 0 1`
  return `M${x} ${y}${half} ${end} ${y}${half} ${x} ${y}z`
}

/** By the class and the type with which they are stored. */
const shapes = {
  SegmentLine: {
    segment: { presses: 2, axes: 'xy', outline: line },
    vertical: { presses: 2, axes: 'y', outline: line },
    level: { presses: 2, axes: 'x', outline: line },
  },
  Arrow: {
    arrow: { presses: 2, axes: 'xy', outline: arrow },
    up: { presses: 1, axes: '', tail: 30, outline: arrow },
    down: { presses: 1, axes: '', tail: -30, outline: arrow },
  },
  Polygon: {
    triangle: { presses: 3, axes: 'xy', outline: (corners) => `${line(corners)}z` },
    rect: {
      presses: 2,
      axes: 'xy',
      outline: ([[x, y], [right, bottom]]: Ends) => `M${x} ${y}H${right}V${bottom}H${x}z`,
    },
  },
  Circle: {
    circle: { presses: 2, axes: 'x', outline: circle },
  },
} satisfies Record<string, Record<string, Shape>>

/** A type that its class does not know is drawn as the first one. */
export function shapeOf(name: string, type: string): Shape | undefined {
  const types: Record<string, Shape> | undefined = (shapes as Record<string, Record<string, Shape>>)[name]
  return types && (types[type] ?? Object.values(types)[0])
}
