import { $bus } from '../../core/session/bus'
import { json, listOf, number, record, rowOf, text, type Check } from '../../core/checked'
import type { KLineDirection, KLineType } from '../../net/records/klineTypes'
import type { BarPlaces, BarPoint } from './chartPlane'

export interface StoredShape extends BarPlaces {
  /** Class and, in the options, type of the shape. */
  name: string
  options: { chartId: string; type: string; locked: boolean }
  /** Adjustment of the prices at its points. Earlier programs did not tell. */
  direction?: KLineDirection
}

/** The drawings on one stock and period. */
interface StoredDrawings {
  stock: string
  type: KLineType
  renderList: readonly StoredShape[]
}

const KEY = 'kLineDrag'

const barPoint: Check<BarPoint> = (point) =>
  Array.isArray(point) && text(point[0]) !== undefined && number(point[1]) !== undefined
    ? (point as unknown as BarPoint)
    : undefined

const readStored = json(
  listOf(
    record<StoredDrawings>({
      stock: text,
      type: number,
      renderList: listOf(
        record<Omit<StoredShape, 'barList' | 'direction'>, Pick<StoredShape, 'barList' | 'direction'>>(
          {
            name: text,
            options: record({ chartId: text, type: text, locked: (isLocked) => !!isLocked }),
            pointList: rowOf(barPoint),
          },
          { barList: (places) => (Array.isArray(places) ? places : undefined), direction: number },
        ),
      ),
    }),
  ),
)

let lastRead: { text?: string; drawings: readonly StoredDrawings[] } = { drawings: [] }

/** The same lists as before while nothing was stored. */
function readAll(): readonly StoredDrawings[] {
  const stored = $bus.getStorage(KEY)
  if (stored !== lastRead.text) lastRead = { text: stored, drawings: readStored(stored) ?? [] }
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
