import { beforeEach, expect, it, vi } from 'vitest'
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
  const page = useTiles(server)
  await page.load()
  await settle()
  return { ...page, kinds: () => page.tiles.value.map(({ options }) => options.activePage) }
}
const settle = () => vi.advanceTimersByTimeAsync(1000)

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'log').mockImplementation(() => {})
  for (const name of ['MULTIQUOTE_CONFIG_LIST', 'isSyncType']) $settingsStore.remove(name)
})

it.each([
  ['nothing', undefined, 9],
  ['an empty text', '', 9],
  ['too few tiles', JSON.stringify(builtInTiles(false).slice(1)), 9],
  ['something else', '{"a":1}', 9],
  ['tiles', JSON.stringify([...builtInTiles(false), ...builtInTiles(true)]), 18],
])('from a server that holds %s', async (_case, stored, count) => {
  const server = aServer(stored)
  expect((await open(server)).tiles.value).toHaveLength(count)
  expect(server.configPcHomeLayout).not.toHaveBeenCalled()
})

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
  const offline = await open(server)
  expect(offline.tiles.value).toEqual(page.tiles.value)
  server.isDown = false
  server.configPcHomeLayout.mockClear()
  await settle()
  expect(server.configPcHomeLayout).not.toHaveBeenCalled()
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
