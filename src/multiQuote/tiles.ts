import { record, textLike, type Check } from '../core/checked'
import { newNumber } from '../core/names'
import { QUOTATION_MAP, type PageKind } from './catalogue'

interface TileOptions {
  activePage: PageKind
  /** The user has added the tile. */
  canRemove?: boolean
  canMove: boolean
  market: string
  symbol: string
}

/** A tile of the multi-quote page as the server keeps it. */
export interface MultiQuoteTile {
  moduleKey: 'quote-price'
  domId: string
  order: number
  options: TileOptions
  /** Where the tile begins in a client whose tiles float. */
  sizeOrigin?: ReturnType<typeof placeOf>
}

const WIDTH = 610
const HEIGHT = 339
const LOWEST = 9

const placeOf = (translateX: number | string, translateY: number | string, zIndex = LOWEST) => ({
  defaultStyle: {
    position: 'fixed',
    width: WIDTH,
    height: HEIGHT,
    'z-index': zIndex,
    transform: { translateX, translateY },
  },
  minSize: { width: null, height: null },
  maxSize: { width: null, height: null },
})

const aTile = (
  order: number,
  options: Omit<TileOptions, 'activePage'>,
  sizeOrigin: MultiQuoteTile['sizeOrigin'],
  number = order,
): MultiQuoteTile => ({
  moduleKey: 'quote-price',
  domId: `quote-price_${number}`,
  order,
  options: { activePage: QUOTATION_MAP.K线, ...options },
  sizeOrigin,
})

const stocks = 'hk00700 hk09988 hk03690 hk01398 usAAPL usMSFT usGOOG usAMZN usTSLA'
const stocksInSingapore = 'usDIA usQQQ usSPY usTSLA usAMZN usAAPL usMSFT usGOOG usMETA'

/** The tiles of a user who has not chosen any. They stay for good, with the stocks that the user puts there. */
export const builtInTiles = (isSG: boolean) =>
  (isSG ? stocksInSingapore : stocks)
    .split(' ')
    .map((id, order) =>
      aTile(
        order,
        { canMove: false, market: id.slice(0, 2), symbol: id.slice(2) },
        placeOf(order && WIDTH, order > 1 ? HEIGHT : 0),
      ),
    )

/** A further tile for a list. `area`: what of the page can be seen. */
export function addedTile(tiles: MultiQuoteTile[], area: { width: number; height: number }): MultiQuoteTile {
  const added = tiles.filter(({ options }) => options.canRemove).length
  const step = (added % 5) * 30
  return aTile(
    Math.max(-1, ...tiles.map(({ order }) => order)) + 1,
    { canRemove: true, canMove: true, market: 'hk', symbol: '00001' },
    placeOf(
      String(Math.round((area.width - WIDTH) / 2 + step + Math.floor(added / 5) * 30)),
      String(Math.round((area.height - HEIGHT) / 2 + step)),
      Math.max(LOWEST, ...tiles.map(({ sizeOrigin }) => sizeOrigin?.defaultStyle['z-index'] ?? 0)) + 1,
    ),
    newNumber(),
  )
}

const someText = textLike(/./)
const readTile: Check<MultiQuoteTile> = record({
  domId: someText,
  options: record({ market: someText, symbol: someText, activePage: (page) => page ?? QUOTATION_MAP.K线 }),
}) as Check<MultiQuoteTile>

/** In the place of a damaged tile stands the one that was there at first, if any. */
export function readTiles(text: string, builtIn: MultiQuoteTile[]): MultiQuoteTile[] | undefined {
  const tiles: unknown[] = JSON.parse(text)
  if (tiles.length < builtIn.length) return undefined
  return tiles.map((tile, place) => readTile(tile) ?? builtIn[place]).filter((tile) => tile !== undefined)
}
