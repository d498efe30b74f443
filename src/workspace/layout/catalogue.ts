import { workspaceTexts as t } from '../texts'
import type { Box, Size } from '../frame/box'
import { newNumber } from '../../core/names'
import {
  ALL_GROUPS,
  layerOf,
  LOWEST,
  NO_GROUP,
  type PanelLayout,
  type PanelOptions,
  type WorkspacePanel,
} from './panel'

interface CatalogueEntry extends Size {
  /** Kind of the panel. */
  moduleKey: string
  label: string
  options?: PanelOptions
  min?: Size
}

const panel = (
  moduleKey: string,
  label: string,
  width: number,
  height: number,
  rest: Partial<CatalogueEntry> = {},
): CatalogueEntry => ({ moduleKey, label, width, height, ...rest })

/** The panels that the tool box offers, in its order, by the names under which it asks for them. */
export const catalogue = {
  quote: {
    'option-stock': panel('option-stock', t.自选股, 230, 420),
    'k-line': panel('k-line', t.K线图, 370, 299),
    'trade-detail': panel('trade-detail', t.成交明细, 320, 343),
    clock: panel('clock', t.时钟, 300, 159),
    'hk-buy-sell': panel('buy-sell', t.买卖盘, 320, 301),
    'depth-plate': panel('depth-plate', t.美股深度摆盘, 320, 358),
    'mini-quote': panel('mini-quote', t.大利市报价, 380, 420, {
      options: { popType: 'B' },
      min: { width: 380, height: 300 },
    }),
    'muti-quote': panel('muti-quote', t.多报价, 600, 420, {
      options: { activePage: 2 },
      min: { width: 300, height: 300 },
    }),
  },
  trade: {
    'stock-trade': panel('stock-trade', t.交易, 300, 485, { options: { showRight: false } }),
    'order-table-today': panel('order-table', t.今日订单, 368, 184, { options: { orderTagOnly: 'today' } }),
    'asset-list': panel('asset-list', t.资产, 230, 224),
    'hold-table': panel('hold-table', t.持仓, 368, 160),
    'order-table-all': panel('order-table', t.历史订单, 368, 184, { options: { orderTagOnly: 'all' } }),
  },
} as const satisfies Record<string, Record<string, CatalogueEntry>>

const entries: Record<string, CatalogueEntry | undefined> = { ...catalogue.quote, ...catalogue.trade }

const LEAST: Size = { width: 100, height: 100 }

function create(
  tabKey: string,
  { moduleKey, options, min = LEAST }: CatalogueEntry,
  { groupId, number, layer }: { groupId: number; number: number; layer: number },
  { x, y, width, height }: Box,
): WorkspacePanel {
  return {
    moduleKey,
    groupId,
    domId: `${tabKey}-${moduleKey}-${number}`,
    tabKey,
    options: { ...options, stockMarket: '', stockSymbol: '' },
    sizeOrigin: {
      defaultStyle: {
        position: 'fixed',
        width,
        height,
        'z-index': layer,
        transform: { translateX: x, translateY: y },
      },
      minSize: { ...min },
      maxSize: { width: null, height: null },
    },
  }
}

const STEP = 30
const IN_A_ROW = 5

/** The panel that the tool box has asked for: in the middle of the area, beside `before` others that lie there. */
export function addedPanel(
  panels: WorkspacePanel[],
  { key, tabKey, area, before }: { key: string; tabKey: string; area: Size; before: number },
): WorkspacePanel | undefined {
  const entry = entries[key]
  if (!entry) return
  const { moduleKey, width, height } = entry
  const across = (before % IN_A_ROW) * STEP
  const box = {
    x: Math.round((area.width - width) / 2 + across + Math.floor(before / IN_A_ROW) * STEP),
    y: Math.round((area.height - height) / 2 + across),
    width,
    height,
  }
  const groupId = moduleKey === 'stock-trade' ? ALL_GROUPS : NO_GROUP
  const layer = Math.max(LOWEST, ...panels.map(layerOf)) + 1
  return create(tabKey, entry, { groupId, layer, number: newNumber() }, box)
}

type Place = [key: string, groupId: number, x: number, y: number, width: number, height: number, min?: Size]

const hkTemplate: Place[] = [
  ['option-stock', NO_GROUP, 0, 330, 220, 412],
  ['stock-trade', ALL_GROUPS, 220, 0, 380, 440],
  ['asset-list', 1, 0, 0, 220, 330],
  ['hold-table', 1, 600, 270, 940, 234],
  ['order-table-today', 1, 600, 0, 940, 270],
  ['order-table-all', 1, 600, 504, 940, 238, { width: 100, height: 192 }],
  ['mini-quote', ALL_GROUPS, 220, 440, 380, 302],
]

export const DEFAULT_TAB = 'default_tab'

/** For a user who has made no layout of his own. */
export function defaultPanels(): PanelLayout {
  const panels: WorkspacePanel[] = []
  for (const [key, groupId, x, y, width, height, min] of hkTemplate) {
    const entry = entries[key]!
    const number = panels.filter(({ moduleKey }) => moduleKey === entry.moduleKey).length + 1
    const place = { groupId, number, layer: LOWEST }
    const box = { x, y, width, height }
    panels.push(create(DEFAULT_TAB, { ...entry, min: min ?? entry.min }, place, box))
  }
  return { [DEFAULT_TAB]: panels }
}
