/**
 * Builds the stored layout of a tab: 20 panels in a grid of five columns and four rows, without
 * gaps. The place in the list decides column, row, stacking order and stock. Place 7 is a
 * trade-detail at 720 across and 235 down, with stock 00941.
 */
const COLUMNS = 5
const WIDTH = 360
const HEIGHT = 235

/**
 * The script in bench/workspace.ts waits for 20 panels, so a shorter list would keep it waiting.
 */
const kinds = [
  ...['k-line', 'buy-sell', 'trade-detail', 'k-line', 'mini-quote'],
  ...['k-line', 'buy-sell', 'trade-detail', 'k-line', 'buy-sell'],
  ...['k-line', 'buy-sell', 'trade-detail', 'hold-table', 'order-table'],
  ...['option-stock', 'stock-trade', 'asset-list', 'k-line', 'trade-detail'],
]
const symbols = ['00700', '09988', '03690', '01398', '00001', '00005', '00388', '00941']

/** The stored panels of a tab with everything that a trader watches at once. */
export const fullTab = (tabKey: string) =>
  kinds.map((moduleKey, place) => ({
    moduleKey,
    groupId: 0,
    domId: `${tabKey}-${moduleKey}-${place}`,
    tabKey,
    options: { stockMarket: 'hk', stockSymbol: symbols[place % symbols.length] },
    sizeOrigin: {
      defaultStyle: {
        position: 'fixed',
        width: WIDTH,
        height: HEIGHT,
        'z-index': 9 + place,
        transform: {
          translateX: (place % COLUMNS) * WIDTH,
          translateY: Math.floor(place / COLUMNS) * HEIGHT,
        },
      },
      minSize: { width: 100, height: 100 },
      maxSize: { width: null, height: null },
    },
  }))
