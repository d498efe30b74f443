import type { Size } from '../frame/box'

type Rectangle = [x: number, y: number, width: number, height: number]

interface MiniLayout {
  name: 'A' | 'B' | 'C' | 'D'
  /** Of the panel, from the moment at which the user chooses the arrangement. */
  size: Size
  /** For the menu, within 24 by 24. */
  picture: Rectangle[]
}

/** The arrangements of a mini quote. */
export const miniLayouts: MiniLayout[] = [
  {
    name: 'A',
    size: { width: 380, height: 420 },
    picture: [
      [1, 1, 8, 22],
      [10, 1, 13, 10.5],
      [10, 12.5, 13, 10.5],
    ],
  },
  {
    name: 'B',
    size: { width: 380, height: 420 },
    picture: [
      [1, 1, 8, 14],
      [10, 1, 13, 6.5],
      [10, 8.5, 13, 6.5],
      [1, 16, 22, 7],
    ],
  },
  {
    name: 'C',
    size: { width: 500, height: 420 },
    picture: [
      [1, 1, 22, 4],
      [1, 6, 8, 17],
      [10, 6, 13, 8],
      [10, 15, 13, 8],
    ],
  },
  {
    name: 'D',
    size: { width: 400, height: 534 },
    picture: [
      [1, 1, 22, 5],
      [1, 7, 22, 4],
      [1, 12, 22, 5],
      [1, 18, 22, 5],
    ],
  },
]
