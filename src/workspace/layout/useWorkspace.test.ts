import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { $bus } from '../../core/bus'
import { createLocks } from '../../net/fakeLocks'
import type { LayoutConfigEntry } from '../../net/trade/userApi'
import { ALL_GROUPS, boxOf, layerOf, NO_GROUP, stockOfPanel } from './panel'
import { useWorkspace } from './useWorkspace'

vi.mock('../../ui/toast', () => ({ $message: vi.fn() }))

const AREA = { width: 1200, height: 700 }
const TENCENT = { market: 'hk', symbol: '00700' }
const APPLE = { market: 'us', symbol: 'AAPL' }

/** The layouts of a user, on a server that may be out of reach. */
function aServer() {
  const layouts = new Map<number, string>()
  const server = {
    isDown: false,
    saves: 0,
    pcHomeLayoutConfigList: async ({ type }: Pick<LayoutConfigEntry, 'type'>) => {
      if (server.isDown) throw { msg: 'down' }
      return layouts.has(type) ? [{ type, configValue: layouts.get(type)! }] : []
    },
    configPcHomeLayout: async ([{ type, configValue }]: LayoutConfigEntry[]) => {
      if (server.isDown) throw { msg: 'down' }
      server.saves++
      layouts.set(type, configValue)
    },
  }
  return server
}

const settle = () => vi.advanceTimersByTimeAsync(1000)

async function open(server = aServer()) {
  const scope = effectScope()
  const workspace = scope.run(() => useWorkspace({ service: server, locks: createLocks() }))!
  void workspace.load()
  await settle()
  return {
    ...workspace,
    ids: () => workspace.panels.value.map(({ domId }) => domId),
    stocks: () => workspace.panels.value.map((panel) => stockOfPanel(panel)?.symbol),
    async leave() {
      scope.stop()
      await settle()
    },
  }
}

/** An empty tab with panels of these groups. */
async function withGroups(...groups: number[]) {
  const workspace = await open()
  workspace.addTab()
  for (const group of groups) {
    workspace.addPanel('k-line', AREA)
    workspace.setGroup(workspace.ids().at(-1)!, group)
  }
  return workspace
}

let users = 0
beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  $bus.uuid = String(++users)
})

it('begins with the default layout, and keeps what was done with it for the next visit', async () => {
  const server = aServer()
  const first = await open(server)
  expect(first.ids()).toEqual([
    'default_tab-option-stock-1',
    'default_tab-stock-trade-1',
    'default_tab-asset-list-1',
    'default_tab-hold-table-1',
    'default_tab-order-table-1',
    'default_tab-order-table-2',
    'default_tab-mini-quote-1',
  ])
  expect(server.saves).toBe(0)

  const [moved, raised, removed] = first.ids()
  const box = { x: 300, y: 40, width: 250, height: 333 }
  first.placePanel(moved, box)
  first.raisePanel(raised)
  first.removePanel(removed)
  await first.leave()

  const second = await open(server)
  expect(second.ids()).not.toContain(removed)
  expect(boxOf(second.panels.value[0])).toEqual(box)
  const layers = second.panels.value.map(layerOf)
  expect(layers[1]).toBe(Math.max(...layers))
})

it('a layout that could not be read is neither overwritten nor lost', async () => {
  const server = aServer()
  const first = await open(server)
  first.addTab()
  first.addPanel('k-line', AREA)
  await first.leave()

  server.isDown = true
  $bus.uuid = String(++users) // a machine that holds no copy
  const second = await open(server)
  second.removePanel('default_tab-option-stock-1')
  await settle()
  server.isDown = false
  await vi.advanceTimersByTimeAsync(10_000)
  expect(second.tabs.value).toHaveLength(2)
  expect(second.ids()).toHaveLength(6)
  await second.leave()

  const third = await open(server)
  expect(third.ids()).toHaveLength(6)
  third.currentTab.value = 'newTab_1'
  expect(third.ids()).toEqual(['newTab_1-k-line-1'])
})

it('reads the place of a panel that an older client has dragged', async () => {
  const { panels } = await open()
  const style = { position: 'fixed', width: '90px', height: '80px', 'z-index': 9, left: '160px', top: '98px' }
  const storeStyle = { ...style, transform: { translateX: '20', translateY: 5 } }
  expect(boxOf({ ...panels.value[0], storeStyle })).toEqual({ x: 120, y: 25, width: 90, height: 80 })
})

it('new panels lie side by side in the middle, above the others, until they are moved', async () => {
  const workspace = await withGroups()
  for (let i = 0; i < 6; i++) workspace.addPanel('stock-trade', AREA)
  const places = workspace.panels.value.map(boxOf).map(({ x, y }) => [x, y])
  expect([places[0], places[1], places[5]]).toEqual([
    [450, 108],
    [480, 138],
    [480, 108],
  ])
  const layers = workspace.panels.value.map(layerOf)
  expect(layers).toEqual([...layers].sort((one, other) => one - other))

  workspace.removePanel('newTab_1-stock-trade-6')
  workspace.placePanel('newTab_1-stock-trade-1', { x: 0, y: 0, width: 300, height: 485 })
  workspace.addPanel('clock', AREA)
  expect(boxOf(workspace.panels.value.at(-1)!)).toMatchObject({ x: 450 + 120, y: 271 + 120 })
})

it.each([
  ['of a group', 0, ['00700', '00700', undefined, '00700', undefined]],
  ['linked to all', 3, [undefined, undefined, undefined, '00700', undefined]],
  ['of its own', 4, [undefined, undefined, undefined, '00700', '00700']],
])('a stock chosen in a panel %s reaches those that are linked to it', async (_case, chooser, expected) => {
  const workspace = await withGroups(1, 1, 2, ALL_GROUPS, NO_GROUP)
  workspace.chooseStock(workspace.ids()[chooser], TENCENT)
  expect(workspace.stocks()).toEqual(expected)
})

it('a panel takes the stock of the group that it joins, or brings its own', async () => {
  const workspace = await withGroups(1, 2, 3)
  const [one, two, three] = workspace.ids()
  workspace.chooseStock(one, TENCENT)
  workspace.chooseStock(two, APPLE)
  workspace.setGroup(one, 2)
  expect(workspace.stocks()).toEqual(['AAPL', 'AAPL', undefined])
  workspace.setGroup(one, 3)
  expect(workspace.stocks()).toEqual(['AAPL', 'AAPL', 'AAPL'])
  workspace.setGroup(three, NO_GROUP)
  expect(workspace.stocks()).toEqual(['AAPL', 'AAPL', undefined])
})

it('copies have names and panels of their own, also beside copies that were renamed', async () => {
  const { copyTab, renameTab, tabs, panels, currentTab } = await open()
  copyTab(tabs.value[0])
  renameTab(tabs.value[1], 'Mine')
  copyTab(tabs.value[0])
  copyTab(tabs.value[1])
  expect(tabs.value.map(({ key, label }) => [key, label])).toEqual([
    ['default_tab', '證券交易'],
    ['default_tab_cp_1', 'Mine'],
    ['default_tab_cp_2', '證券交易(2)'],
    ['default_tab_cp_1_cp_1', 'Mine(1)'],
  ])
  expect(currentTab.value).toBe('default_tab_cp_1_cp_1')
  expect(panels.value).toHaveLength(7)
  expect(panels.value[1].domId).toBe('default_tab_cp_1_cp_1-stock-trade-1')
})

it('closing the tab on show leads to the one before it', async () => {
  const { addTab, closeTab, tabs, currentTab } = await open()
  addTab()
  addTab()
  closeTab(tabs.value[1])
  expect(currentTab.value).toBe('newTab_2')
  closeTab(tabs.value[1])
  expect(currentTab.value).toBe('default_tab')
})
