import { listOf, mapOf, record, text, type Check } from '../../core/checked'
import type { StockName } from '../../core/session/stockId'
import type { Box, Size, SizeLimits } from '../frame/box'
import { distinct } from '../../core/names'

/** Link groups. A panel of a group from 1 to 12 shares its stock with the others of that group. */
export const ALL_GROUPS = -1
export const NO_GROUP = 0
export const GROUPS = [NO_GROUP, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, ALL_GROUPS]

/** What a panel remembers of itself. */
export interface PanelOptions {
  stockMarket?: string
  stockSymbol?: string
  showRight?: boolean
  orderTagOnly?: 'today' | 'all'
  popType?: string
  activePage?: number
}

type Pixels = number | string

interface PanelStyle {
  position: string
  width: Pixels
  height: Pixels
  'z-index': number
  transform?: { translateX: Pixels; translateY: Pixels }
  left?: Pixels
  top?: Pixels
}

type Limit = Record<keyof Size, number | null>

/** A panel as the server keeps it. */
export interface WorkspacePanel {
  /** Its kind. */
  moduleKey: string
  groupId: number
  /** Tab, kind and a number. No other panel has it. */
  domId: string
  tabKey: string
  options: PanelOptions
  sizeOrigin: { defaultStyle: PanelStyle; minSize: Limit; maxSize: Limit; chartActiveType?: number }
  /** Where the user has put it. */
  storeStyle?: PanelStyle | null
}

/** The panels of each tab, by its key. */
export type PanelLayout = Record<string, WorkspacePanel[]>

/** Of the panels in a tab, the one below all others lies here. */
export const LOWEST = 9
/** `left` and `top` of older layouts count from the corner of the window, and the panels' area begins here. */
const CORNER = { left: 60, top: 78 }

const px = (value: Pixels | undefined) => parseFloat(String(value)) || 0
const styleOf = ({ storeStyle, sizeOrigin }: WorkspacePanel) => storeStyle ?? sizeOrigin.defaultStyle

/** Where a panel lies in the panels' area. */
export function boxOf(panel: WorkspacePanel): Box {
  const { width, height, transform, left, top } = styleOf(panel)
  const { min, max } = limitsOf(panel)
  return {
    x: px(transform?.translateX) + (left === undefined ? 0 : px(left) - CORNER.left),
    y: px(transform?.translateY) + (top === undefined ? 0 : px(top) - CORNER.top),
    width: Math.max(min.width, Math.min(px(width), max.width)),
    height: Math.max(min.height, Math.min(px(height), max.height)),
  }
}

export function place(panel: WorkspacePanel, { x, y, width, height }: Box) {
  panel.storeStyle = {
    position: 'fixed',
    width: `${width}px`,
    height: `${height}px`,
    'z-index': layerOf(panel),
    transform: { translateX: x, translateY: y },
  }
}

export const limitsOf = ({ sizeOrigin: { minSize, maxSize } }: WorkspacePanel): SizeLimits => ({
  min: { width: minSize.width ?? 0, height: minSize.height ?? 0 },
  max: { width: maxSize.width ?? Infinity, height: maxSize.height ?? Infinity },
})

export const layerOf = (panel: WorkspacePanel) => px(styleOf(panel)['z-index'])

/** Puts a panel above all others of its tab, or just above some of them. */
export function raise(panels: WorkspacePanel[], domId: string, others = panels) {
  const order = panels
    .filter((panel) => panel.domId !== domId)
    .sort((one, other) => layerOf(one) - layerOf(other))
  const top = order.findLastIndex((panel) => others.includes(panel))
  order.splice(top + 1, 0, ...panels.filter((panel) => panel.domId === domId))
  order.forEach((panel, index) => (styleOf(panel)['z-index'] = LOWEST + index))
}

export const isOnTop = (panels: WorkspacePanel[], domId: string) => {
  const own = panels.find((panel) => panel.domId === domId)
  return !!own && panels.every((panel) => panel === own || layerOf(panel) < layerOf(own))
}

export function stockOfPanel({
  options: { stockMarket, stockSymbol },
}: WorkspacePanel): StockName | undefined {
  return stockMarket && stockSymbol ? { market: stockMarket, symbol: stockSymbol } : undefined
}

const readStyle: Check<PanelStyle> = (value) => {
  const style = record({})(value) as PanelStyle | undefined
  return px(style?.width) > 0 && px(style?.height) > 0 ? style : undefined
}

/** A panel needs a kind, a name and a size. All else has a default. */
const readPanel: Check<WorkspacePanel> = (value) => {
  const panel = record({ moduleKey: text, domId: text })(value) as WorkspacePanel | undefined
  const storeStyle = readStyle(panel?.storeStyle)
  const defaultStyle = readStyle(panel?.sizeOrigin?.defaultStyle) ?? storeStyle
  if (!panel || !defaultStyle) return
  const { groupId, options, sizeOrigin } = panel
  const limit = (stored?: Limit): Limit => ({ width: stored?.width ?? null, height: stored?.height ?? null })
  return {
    ...panel,
    groupId: GROUPS.includes(groupId) ? groupId : NO_GROUP,
    options: { ...options },
    sizeOrigin: {
      ...sizeOrigin,
      defaultStyle,
      minSize: limit(sizeOrigin?.minSize),
      maxSize: limit(sizeOrigin?.maxSize),
    },
    storeStyle,
  }
}

/** Drops what is no panel, and what has the name of another one. */
export function readPanels(stored: string): PanelLayout | undefined {
  const lists = Object.entries(mapOf(listOf(readPanel))(JSON.parse(stored)) ?? {})
  if (lists.length)
    return Object.fromEntries(lists.map(([tab, panels]) => [tab, distinct(panels, ({ domId }) => domId)]))
}
