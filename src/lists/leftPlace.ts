import { keepLeft, takeLeft } from '../core/windows/leftState'
import type { ColumnSort } from '../ui/table/column'

/** Where the user left a list for one of its stocks. */
export interface LeftPlace {
  index: number
  id: string
  sort?: ColumnSort
}

export const keepPlace = (place: LeftPlace) => keepLeft('place', place)
export const takePlace = () => takeLeft<LeftPlace>('place')
