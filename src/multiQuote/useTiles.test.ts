import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { $settingsStore } from '../core/settings'
import type { LayoutConfigEntry } from '../net/trade/userApi'
import { QUOTATION_MAP } from './catalogue'
import { builtInTiles } from './tiles'
import { useTiles } from './useTiles'

const AREA = { width: 1000, height: 600 }

/** The layouts of a user, on a server that may be out of reach. */
function aServer(configValue?: string) {
  const server = {
    isDown: false,
    layouts: configValue === undefined ? [] : [{ configValue, type: 3 as const }],
    pcHomeLayoutConfigList: async () => {
      if (server.isDown) throw { msg: 'down' }
      return server.layouts
    },
    configPcHomeLayout: vi.fn(async (layouts: LayoutConfigEntry[]) => {
      if (server.isDown) throw { msg: 'down' }
      server.layouts = layouts as typeof server.layouts
    }),
    symbols: () =>
      (JSON.parse(server.layouts[0]?.configValue ?? '[]') as ReturnType<typeof builtInTiles>).map(
        ({ options }) => options.symbol,
      ),
  }
  return server
}

async function open(server: ReturnType<typeof aServer>) {
  const scope = effectScope()
  const page = scope.run(() => useTiles(server))!
  await page.load()
  await settle()
  return {
    ...page,
    kinds: () => page.tiles.value.map(({ options }) => options.activePage),
    leave: () => scope.stop(),
  }
}
const settle = () => vi.advanceTimersByTimeAsync(1000)

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'log').mockImplementation(() => {})
  for (const name of ['MULTIQUOTE_CONFIG_LIST', 'isSyncType']) $settingsStore.remove(name)
})

it.each([
  ['nothing', 9, 1, undefined],
  ['an empty text', 9, 1, ''],
  ['too few tiles', 9, 1, JSON.stringify(builtInTiles(false).slice(1))],
  ['something else', 9, 0, '{"a":1}'],
  ['tiles', 18, 0, JSON.stringify([...builtInTiles(false), ...builtInTiles(true)])],
])(
  'a server that holds %s gives %i tiles, and is sent the built-in ones %i times',
  async (_case, count, saves, stored) => {
    const server = aServer(stored)
    expect((await open(server)).tiles.value).toHaveLength(count)
    expect(server.configPcHomeLayout).toHaveBeenCalledTimes(saves)
  },
)

it('keeps what the user has changed for the next visit, also while the server is away', async () => {
  const server = aServer()
  const page = await open(server)
  page.add(AREA)
  page.add(AREA)
  page.remove(page.tiles.value.at(-1)!)
  page.add(AREA)
  expect(page.tiles.value.at(-1)).toMatchObject({ domId: 'quote-price_10', options: { canRemove: true } })
  page.chooseStock(page.tiles.value[0], { market: 'us', symbol: 'KO' })
  await settle()
  expect(server.symbols()).toEqual(page.tiles.value.map(({ options }) => options.symbol))

  server.isDown = true
  server.configPcHomeLayout.mockClear()
  const offline = await open(server)
  expect(offline.tiles.value).toEqual(page.tiles.value)
  offline.leave()
  await settle()
  expect(server.configPcHomeLayout).not.toHaveBeenCalled()
})

it('sends a change again on leaving, if the server was away', async () => {
  const server = aServer()
  const page = await open(server)
  server.isDown = true
  page.chooseStock(page.tiles.value[0], { market: 'us', symbol: 'KO' })
  await settle()
  server.isDown = false
  page.leave()
  expect((await open(server)).tiles.value[0].options.symbol).toBe('KO')
})

it('ends with the newest tiles on the server, however long it takes to save', async () => {
  const server = aServer()
  const page = await open(server)
  const save = server.configPcHomeLayout.getMockImplementation()!
  server.configPcHomeLayout.mockImplementationOnce(async (layouts) => {
    await new Promise((resolve) => setTimeout(resolve, 5000))
    await save(layouts)
  })
  for (const symbol of ['KO', 'V']) {
    page.chooseStock(page.tiles.value[0], { market: 'us', symbol })
    await settle()
  }
  await vi.advanceTimersByTimeAsync(5000)
  expect(server.symbols()[0]).toBe('V')
})

it('lets all tiles follow the first, until another one gets a page of its own', async () => {
  const { 报价, K线 } = QUOTATION_MAP
  const server = aServer()
  const page = await open(server)
  page.isSyncType.value = true
  page.choosePage(page.tiles.value[0], 报价)
  expect(page.kinds()).toEqual(Array(9).fill(报价))
  expect((await open(server)).isSyncType.value).toBe(true)

  page.choosePage(page.tiles.value[2], K线)
  expect(page.kinds().filter((kind) => kind === K线)).toHaveLength(1)
  expect((await open(server)).isSyncType.value).toBe(false)
})
