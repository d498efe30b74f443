import type { ColumnSort } from '../ui/table/column'

/** Where the user left a list for one of its stocks. It stands in his history, so that only the way back has it. */
export interface LeftPlace {
  index: number
  id: string
  sort?: ColumnSort
}

export const keepPlace = (place?: LeftPlace) =>
  history.replaceState({ ...history.state, leftPlace: place }, '')

/** The place counts once. */
export function takePlace(): LeftPlace | undefined {
  const place: LeftPlace | undefined = history.state?.leftPlace
  if (place) keepPlace()
  return place
}
