import { $bus } from '../../core/bus'
import type { KLineType } from '../../net/klineTypes'
import type { BarPlaces } from './chartPlane'

export interface StoredShape extends BarPlaces {
  /** Class and, in the options, type of the shape. */
  name: string
  options: { chartId: string; type: string; locked: boolean }
}

/** The drawings on one stock and period. */
interface StoredDrawings {
  stock: string
  type: KLineType
  renderList: readonly StoredShape[]
}

const KEY = 'kLineDrag'

let lastRead: { text?: string; drawings: readonly StoredDrawings[] } = { drawings: [] }

/** The same lists as before while nothing was stored. */
function readAll(): readonly StoredDrawings[] {
  const text = $bus.getStorage<string>(KEY)
  if (text !== lastRead.text) lastRead = { text, drawings: text ? JSON.parse(text) : [] }
  return lastRead.drawings
}

export function readDrawings(stock: string, type: KLineType): readonly StoredShape[] {
  return readAll().find((drawings) => drawings.stock === stock && drawings.type === type)?.renderList ?? []
}

/** Leaves the drawings on other stocks and periods as they are now: other charts and windows store theirs too. */
export function storeDrawings(stock: string, type: KLineType, renderList: readonly StoredShape[]) {
  const drawings = { stock, type, renderList }
  const all = [...readAll()]
  const index = all.findIndex((other) => other.stock === stock && other.type === type)
  all.splice(index < 0 ? all.length : index, 1, drawings)
  $bus.putStorage(KEY, JSON.stringify(all))
}
