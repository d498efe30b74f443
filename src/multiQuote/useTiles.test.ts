import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { createLocks } from '../core/windows/betweenWindows'
import { $bus } from '../core/session/bus'
import { $settingsStore } from '../core/settings/settings'
import type { LayoutConfigEntry } from '../net/trade/userApi'
import { $message } from '../ui/dialogs/toast'
import { QUOTATION_MAP } from './catalogue'
import { builtInTiles } from './tiles'
import { useTiles } from './useTiles'

vi.mock('../ui/dialogs/toast', () => ({ $message: vi.fn() }))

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
  const page = scope.run(() => useTiles({ service: server, locks }))!
  await page.load()
  await settle()
  return {
    ...page,
    symbols: () => page.tiles.value.map(({ options }) => options.symbol),
    kinds: () => page.tiles.value.map(({ options }) => options.activePage),
    leave: () => scope.stop(),
  }
}
const settle = () => vi.advanceTimersByTimeAsync(1000)

let locks: ReturnType<typeof createLocks>
let users = 0

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  vi.mocked($message).mockClear()
  $settingsStore.remove('isSyncType')
  $bus.uuid = String(++users)
  locks = createLocks()
})

it.each([
  ['nothing', 9, undefined],
  ['an empty text', 9, ''],
  ['too few tiles', 9, JSON.stringify(builtInTiles(false).slice(1))],
  ['something else', 9, '{"a":1}'],
  ['tiles', 18, JSON.stringify([...builtInTiles(false), ...builtInTiles(true)])],
])('a server that holds %s gives %i tiles, and keeps what it holds', async (_case, count, stored) => {
  const server = aServer(stored)
  expect((await open(server)).tiles.value).toHaveLength(count)
  expect(server.configPcHomeLayout).not.toHaveBeenCalled()
})

it('keeps the other tiles where some are damaged', async () => {
  const [first, ...others] = builtInTiles(true)
  const withoutPage = { ...first, domId: 'added', options: { market: 'us', symbol: 'DIA' } }
  const damaged = [{ ...first, options: {} }, ...others, null, withoutPage]
  const page = await open(aServer(JSON.stringify(damaged)))
  expect(page.symbols()).toEqual(['00700', ...others.map(({ options }) => options.symbol), 'DIA'])
  expect(page.kinds().at(-1)).toBe(QUOTATION_MAP.K线)
})

it('keeps what the user has changed for the next visit', async () => {
  const server = aServer()
  const page = await open(server)
  page.add(AREA)
  page.add(AREA)
  page.remove(page.tiles.value.at(-1)!)
  page.add(AREA)
  expect(page.tiles.value.at(-1)).toMatchObject({ order: 10, options: { canRemove: true } })
  page.chooseStock(page.tiles.value[0]!, { market: 'us', symbol: 'KO' })
  page.leave()
  expect((await open(server)).tiles.value).toEqual(page.tiles.value)
  expect(server.configPcHomeLayout).toHaveBeenCalledTimes(1)
})

it('what is done to the first tiles, while the own ones cannot be read, is not done to those', async () => {
  const server = aServer(JSON.stringify([...builtInTiles(false), ...builtInTiles(true)]))
  server.isDown = true
  const page = await open(server)
  expect(page.tiles.value).toHaveLength(9)
  const choose = (place: number, symbol: string) =>
    page.chooseStock(page.tiles.value[place]!, { market: 'us', symbol })
  choose(0, 'KO')
  await settle()
  expect($message).toHaveBeenCalledTimes(1)

  server.isDown = false
  await vi.advanceTimersByTimeAsync(5000)
  choose(1, 'V')
  await settle()
  expect(server.symbols()).toHaveLength(18)
  expect(server.symbols().slice(0, 3)).toEqual(['00700', 'V', '03690'])
  expect(page.symbols()).toEqual(server.symbols())
})

it('shows the last tiles while the server is away, to the same user alone', async () => {
  const server = aServer()
  const page = await open(server)
  page.chooseStock(page.tiles.value[0]!, { market: 'us', symbol: 'KO' })
  await settle()
  server.isDown = true
  expect((await open(server)).symbols()[0]).toBe('KO')
  $bus.uuid = 'the next'
  expect((await open(server)).symbols()[0]).toBe('00700')
})

it('sends a change again on leaving, if the server was away', async () => {
  const server = aServer()
  const page = await open(server)
  server.isDown = true
  page.chooseStock(page.tiles.value[0]!, { market: 'us', symbol: 'KO' })
  await settle()
  server.isDown = false
  page.leave()
  expect((await open(server)).tiles.value[0]!.options.symbol).toBe('KO')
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
    page.chooseStock(page.tiles.value[0]!, { market: 'us', symbol })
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
  page.choosePage(page.tiles.value[0]!, 报价)
  expect(page.kinds()).toEqual(Array(9).fill(报价))
  expect((await open(server)).isSyncType.value).toBe(true)

  page.choosePage(page.tiles.value[2]!, 报价) // as it is
  expect(page.isSyncType.value).toBe(true)
  page.choosePage(page.tiles.value[2]!, K线)
  expect(page.kinds().filter((kind) => kind === K线)).toHaveLength(1)
  expect((await open(server)).isSyncType.value).toBe(false)
})
