import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { createLocks } from '../../core/windows/betweenWindows'
import { $bus } from '../../core/session/bus'
import type { LayoutConfigEntry } from '../../net/trade/userApi'
import { newChoice } from '../../quote'
import { $message } from '../../ui/dialogs/toast'
import { defaultPanels } from './catalogue'
import { ALL_GROUPS, boxOf, layerOf, NO_GROUP, stockOfPanel } from './panel'
import { useWorkspace } from './useWorkspace'

vi.mock('../../ui/dialogs/toast', () => ({ $message: vi.fn() }))

const AREA = { width: 1200, height: 700 }
const TENCENT = { market: 'hk', symbol: '00700' }
const APPLE = { market: 'us', symbol: 'AAPL' }

/** The layouts of a user, on a server that may be out of reach. */
function aServer(layouts = new Map<number, string>()) {
  const server = {
    isDown: false,
    saves: 0,
    pcHomeLayoutConfigList: async ({ type }: Pick<LayoutConfigEntry, 'type'>) => {
      if (server.isDown) throw { msg: 'down' }
      return layouts.has(type) ? [{ type, configValue: layouts.get(type)! }] : []
    },
    configPcHomeLayout: async (entries: LayoutConfigEntry[]) => {
      if (server.isDown) throw { msg: 'down' }
      server.saves++
      for (const { type, configValue } of entries) layouts.set(type, configValue)
    },
  }
  return server
}

const settle = () => vi.advanceTimersByTimeAsync(1000)

/** A test knows how many panels it has. */
type Ids = [string, string, string, string, string, string, ...string[]]

async function open(server = aServer()) {
  const scope = effectScope()
  const workspace = scope.run(() => useWorkspace({ service: server, locks: createLocks() }))!
  void workspace.load()
  await settle()
  return {
    ...workspace,
    ids: () => workspace.panels.value.map(({ domId }) => domId) as Ids,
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
  vi.mocked($message).mockClear()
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
  expect(boxOf(second.panels.value[0]!)).toEqual(box)
  const layers = second.panels.value.map(layerOf)
  expect(layers[1]).toBe(Math.max(...layers))
})

it('what is done to the first layout, while the own one cannot be read, is not done to that', async () => {
  const server = aServer()
  const first = await open(server)
  first.chooseStock('default_tab-stock-trade-1', APPLE)
  first.addTab()
  first.addPanel('k-line', AREA)
  const ids = first.ids()
  await first.leave()
  const { saves } = server

  server.isDown = true
  $bus.uuid = String(++users) // a machine that holds no copy
  const second = await open(server)
  expect(second.ids()).toHaveLength(7)
  expect($message).toHaveBeenCalledTimes(1)
  second.removePanel('default_tab-option-stock-1')
  second.chooseStock('default_tab-stock-trade-1', TENCENT)
  await settle()
  expect($message).toHaveBeenCalledTimes(2)
  server.isDown = false
  await vi.advanceTimersByTimeAsync(10_000)
  expect(second.ids()).toHaveLength(7)
  expect(second.linkedStock()).toEqual(TENCENT)
  second.currentTab.value = second.tabs.value[1]!.key
  expect(second.ids()).toEqual(ids)
  await second.leave()
  expect(server.saves).toBe(saves + 1) // with the stock that was chosen meanwhile
})

it('who chooses a stock or touches a panel hears nothing of a layout that cannot be saved', async () => {
  const server = aServer()
  const workspace = await open(server)
  workspace.renameTab(workspace.tabs.value[0]!, 'Mine')
  await settle()
  server.isDown = true
  workspace.chooseStock('default_tab-stock-trade-1', APPLE)
  workspace.raisePanel('default_tab-option-stock-1')
  await settle()
  expect($message).not.toHaveBeenCalled()
  workspace.removePanel('default_tab-option-stock-1')
  await settle()
  expect($message).toHaveBeenCalledTimes(1)
})

it('the ticket in use is that which was touched last, or into which a chosen stock has gone', async () => {
  const workspace = await withGroups(1, 2)
  for (const group of [1, 2]) {
    workspace.addPanel('stock-trade', AREA)
    workspace.setGroup(workspace.ids().at(-1)!, group)
  }
  const [chart, otherChart, ticket, otherTicket] = workspace.ids()
  expect(workspace.ticketInUse.value).toBe(otherTicket)
  workspace.raisePanel(ticket)
  workspace.raisePanel(otherChart)
  expect(workspace.ticketInUse.value).toBe(ticket)
  workspace.chooseStock(otherChart, { ...TENCENT, isTradable: false })
  expect(workspace.ticketInUse.value).toBe(ticket)
  workspace.chooseStock(otherChart, APPLE)
  expect(workspace.ticketInUse.value).toBe(otherTicket)
  const tab = workspace.currentTab.value
  workspace.addTab()
  workspace.addPanel('stock-trade', AREA)
  workspace.currentTab.value = tab
  expect(workspace.ticketInUse.value, 'on the way back').toBe(otherTicket)
  workspace.chooseStock(chart, APPLE)
  workspace.removePanel(ticket)
  expect(workspace.ticketInUse.value).toBe(otherTicket)
})

it('a price from an order book is for the ticket that was touched last, of those with the stock that hear it', async () => {
  const workspace = await open()
  workspace.addTab()
  for (const _ticket of [1, 2, 3]) workspace.addPanel('stock-trade', AREA)
  const [first, second, third] = workspace.ids()
  workspace.chooseStock(first, APPLE)
  const takers = (groupOrder?: number) =>
    workspace.ids().filter((id) => workspace.takesPick(id, { stockId: 'usAAPL', groupOrder }))
  workspace.raisePanel(first)
  expect(takers(NO_GROUP)).toEqual([first])
  workspace.raisePanel(second)
  expect(takers(NO_GROUP)).toEqual([second])
  workspace.setGroup(third, 3)
  workspace.raisePanel(third)
  expect(takers(3)).toEqual([third])
  expect(takers(5)).toContain(second)
  expect(takers(5)).not.toContain(first)
  for (const ticket of [first, second]) workspace.setGroup(ticket, NO_GROUP)
  for (const ticket of [first, second]) workspace.chooseStock(ticket, APPLE)
  expect(takers(NO_GROUP)).not.toContain(first)
})

it('a reset counts also while the layout cannot be read, and keeps the linked stock', async () => {
  const server = aServer()
  const first = await open(server)
  first.addTab()
  await first.leave()

  server.isDown = true
  $bus.uuid = String(++users)
  const second = await open(server)
  second.chooseStock('default_tab-stock-trade-1', TENCENT)
  second.reset()
  second.removePanel('default_tab-option-stock-1')
  await settle()
  server.isDown = false
  await vi.advanceTimersByTimeAsync(10_000)
  await second.leave()

  const third = await open(server)
  expect(third.tabs.value).toHaveLength(1)
  expect(third.stocks()).toEqual(['00700', undefined, undefined, undefined, undefined, '00700'])
})

it('what cannot be used of a stored layout is left out, and the rest stays', async () => {
  const [panel, other] = defaultPanels().default_tab!
  const style = { ...panel!.sizeOrigin.defaultStyle, width: '360px', height: '90px' }
  const stored = {
    default_tab: [
      null,
      { ...panel, sizeOrigin: null },
      { ...other, storeStyle: style },
      other,
      { domId: 'x' },
    ],
    newTab_4: [{ ...panel, options: null, groupId: 99 }],
    newTab_5: 'panels',
  }
  const tabs = [
    { key: 'default_tab', label: '' },
    { key: 'newTab_4', label: '新建标签页4' },
    { label: 'x' },
    7,
  ]
  const layouts = [stored, tabs].map((part, index) => [index + 1, JSON.stringify(part)] as const)
  const workspace = await open(aServer(new Map(layouts)))
  expect(workspace.ids()).toEqual([other!.domId])
  expect(boxOf(workspace.panels.value[0]!)).toMatchObject({ width: 360, height: 100 })
  workspace.currentTab.value = 'newTab_4'
  expect(workspace.panels.value).toMatchObject([{ domId: panel!.domId, groupId: NO_GROUP }])
  workspace.addTab()
  expect(workspace.tabs.value.map(({ label }) => label)).toEqual(['', '新建标签页4', '新建標籤頁5'])
})

it('reads the place of a panel that an older client has dragged', async () => {
  const { panels } = await open()
  const style = {
    position: 'fixed',
    width: '190px',
    height: '180px',
    'z-index': 9,
    left: '160px',
    top: '98px',
  }
  const storeStyle = { ...style, transform: { translateX: '20', translateY: 5 } }
  expect(boxOf({ ...panels.value[0]!, storeStyle })).toEqual({ x: 120, y: 25, width: 190, height: 180 })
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
  expect(workspace.panels.value.map(layerOf)).toEqual([10, 11, 12, 13, 14, 15])

  workspace.removePanel(workspace.ids()[5])
  workspace.placePanel(workspace.ids()[0], { x: 0, y: 0, width: 300, height: 485 })
  workspace.addPanel('clock', AREA)
  expect(boxOf(workspace.panels.value.at(-1)!)).toMatchObject({ x: 450 + 120, y: 271 + 120 })
})

it.each([
  ['of a group', 0, ['00700', '00700', undefined, '00700', undefined]],
  ['linked to all', 3, [undefined, undefined, undefined, '00700', undefined]],
  ['of its own', 4, [undefined, undefined, undefined, '00700', '00700']],
])('a stock chosen in a panel %s reaches those that are linked to it', async (_case, chooser, expected) => {
  const workspace = await withGroups(1, 1, 2, ALL_GROUPS, NO_GROUP)
  workspace.chooseStock(workspace.ids()[chooser]!, TENCENT)
  expect(workspace.stocks()).toEqual(expected)
})

it('a stock chosen in a ticket without a group reaches no other panel, also when it joins one', async () => {
  const workspace = await withGroups(ALL_GROUPS)
  for (const _ticket of [1, 2]) workspace.addPanel('stock-trade', AREA)
  const own = workspace.ids().at(-1)!
  workspace.setGroup(own, NO_GROUP)
  workspace.chooseStock(own, TENCENT)
  expect(workspace.linkedStock()).toBeUndefined()
  workspace.setGroup(own, 1)
  expect(workspace.stocks()).toEqual([undefined, undefined, '00700'])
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

it('a panel that is linked to all groups takes what was chosen last', async () => {
  const workspace = await withGroups(1, NO_GROUP)
  const [one, two] = workspace.ids()
  workspace.chooseStock(two, APPLE)
  workspace.chooseStock(one, TENCENT)
  workspace.setGroup(two, ALL_GROUPS)
  expect(workspace.stocks()).toEqual(['00700', '00700'])
})

it('copies have names and panels of their own, also beside copies that were renamed', async () => {
  const { copyTab, renameTab, addTab, tabs, panels, currentTab } = await open()
  copyTab(tabs.value[0]!)
  renameTab(tabs.value[1]!, 'Mine')
  copyTab(tabs.value[0]!)
  copyTab(tabs.value[0]!)
  copyTab(tabs.value[1]!)
  const { key } = tabs.value[4]!
  expect(currentTab.value).toBe(key)
  expect(panels.value).toHaveLength(7)
  expect(panels.value[1]!.domId).toBe(`${key}-stock-trade-1`)
  addTab()
  addTab()
  const labels = ['證券交易', 'Mine', '證券交易(1)', '證券交易(2)', 'Mine(1)', '新建標籤頁1', '新建標籤頁2']
  expect(tabs.value.map(({ label }) => label)).toEqual(labels)
  expect(new Set(tabs.value.map((tab) => tab.key)).size).toBe(labels.length)
})

it('closing the tab on show leads to the one before it, and tabs keep the order in which they are put', async () => {
  const { addTab, closeTab, moveTab, tabs, currentTab } = await open()
  addTab()
  addTab()
  const [first, second, third] = tabs.value
  moveTab(first!, 1)
  expect(tabs.value.map(({ key }) => key)).toEqual([second!.key, first!.key, third!.key])
  moveTab(first!, 2)
  expect(tabs.value.map(({ key }) => key)).toEqual([second!.key, third!.key, first!.key])
  moveTab(first!, 0)
  closeTab(second!)
  expect(currentTab.value).toBe(third!.key)
  closeTab(third!)
  expect(currentTab.value).toBe('default_tab')
})

it('a choice reaches the panels that follow, unless another one was made for them since', async () => {
  const { ids, choose, choiceFor, leaveChoice, forgetStock, setGroup, stocks, leave } = await withGroups(
    ALL_GROUPS,
    1,
    1,
    2,
  )
  const [all, one, sameGroup, otherGroup] = ids()
  const chosen = () => [all, one, sameGroup, otherGroup].map((id) => choiceFor(id)?.text)
  const [first, second] = [newChoice({ text: '700' }), newChoice({ text: 'A' })]
  choose(one, first)
  expect(chosen()).toEqual(['700', '700', '700', undefined])
  choose(otherGroup, second)
  expect(chosen()).toEqual(['A', '700', '700', 'A'])
  choose(otherGroup, { ...second, stock: APPLE })
  choose(one, { ...first, stock: TENCENT })
  expect([chosen(), stocks()]).toEqual([
    ['A', '700', '700', 'A'],
    ['AAPL', '00700', '00700', 'AAPL'],
  ])

  const trade = newChoice({ stock: TENCENT, trade: { amount: 100 } })
  choose(otherGroup, trade)
  expect([otherGroup, all].map((id) => choiceFor(id)?.trade)).toEqual([{ amount: 100 }, undefined])
  choose(otherGroup, { ...second, isMissing: true })
  expect(choiceFor(otherGroup)).toBe(trade)
  leaveChoice(otherGroup)
  expect(choiceFor(otherGroup)).toEqual({ ...trade, trade: undefined, isMissing: false })
  forgetStock(otherGroup)
  setGroup(otherGroup, 1)
  expect(choiceFor(otherGroup), 'what has come by a link').toBeUndefined()
  await leave()
})
