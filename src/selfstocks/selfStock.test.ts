/*
 * Runs loading and saving of the watch list against a small server in memory that fails on demand.
 * Each window has a store of its own, while windows of one test may share the server and the
 * locks. The user id and the stored copy of the list live in `$bus`, which outlasts a window, so
 * the hooks set the user before each test and remove the copy after it. Most checks compare the
 * ids by group on the server with those in a store.
 */
import { createPinia } from 'pinia'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { createLocks } from '../core/windows/betweenWindows'
import { $bus } from '../core/session/bus'
import { useSelfStockStore, type SelfData, type SelfStockItem } from '../core/session/selfStock'
import { withoutNull } from '../net/http/withoutNull'
import { $message } from '../ui/dialogs/toast'
import { createSelfStock, type Surroundings } from './selfStock'

vi.mock('../ui/dialogs/toast', () => ({ $message: vi.fn() }))

/**
 * Cuts the market off after two letters, so these ids cannot name options.
 */
const stock = (id: string): SelfStockItem => ({ market: id.slice(0, 2), symbol: id.slice(2) })
const aGroup = (gid: number, ...ids: string[]) => ({ gid, gname: `group ${gid}`, list: ids.map(stock) })
const aList = (): SelfData => ({
  version: 7,
  sortflag: 3,
  group: [
    aGroup(0, 'hk00700', 'usAAPL', 'hk00005'),
    aGroup(1, 'hk00700', 'hk00005'),
    aGroup(2, 'usAAPL'),
    aGroup(11, 'usAAPL'),
  ],
})

/** Ids by group. */
const idsOf = ({ group }: SelfData) =>
  Object.fromEntries(group.map(({ gid, list }) => [gid, list.map((entry) => entry.market + entry.symbol)]))

type Fault = 'refuses' | 'loses the request' | 'loses the answer' | 'never answers' | 'answers nothing'

/** Keeps the list as the true one does: the last upload counts. `faults` befall the requests to come, in turn. */
function createServer(list?: SelfData) {
  const faults: (Fault | undefined)[] = []

  async function answer<T>(act: () => T): Promise<T> {
    // The fault is taken when the request starts, before any waiting, so overlapping requests use
    // up the queue in the order in which they were sent.
    const fault = faults.shift()
    await Promise.resolve()
    // These two faults strike before `act` runs and leave the server as it was. The later ones
    // strike after it: an upload has then taken effect, though the client does not hear of it.
    if (fault === 'refuses') throw { code: 500, msg: 'Not now' }
    if (fault === 'loses the request') throw { code: 'ERR_NETWORK', msg: '' }
    // A copy, as over a network: a window that edits its answer must not change the server's list.
    const data = structuredClone(act())
    await Promise.resolve()
    if (fault === 'never answers') return new Promise(() => {})
    if (fault === 'loses the answer') throw { code: 'ETIMEDOUT', msg: '' }
    return fault === 'answers nothing' ? (null as T) : data
  }

  const server = {
    list,
    faults,
    unlisted: new Set<string>(),
    service: {
      getGroup: () =>
        answer(() => {
          // A user without a list gets an error and not an empty list.
          if (!server.list) throw { code: 806907, msg: 'None' }
          return server.list
        }),
      setGroup: (next) =>
        answer(() => {
          // The server counts from its own version and ignores the one uploaded. The passage
          // through JSON drops undefined fields, as a real request would.
          const version = (server.list?.version ?? 0) + 1
          server.list = { ...JSON.parse(JSON.stringify(next)), version }
          return { version }
        }),
      // The check does not go through `answer`, so it takes no fault from the queue and does not
      // count as a request in the tests.
      isValidSecurity: async ({ list }: { list: { market: string; symbol: string }[] }) => ({
        list: list.map((one) => ({ ...one, isValid: !server.unlisted.has(one.market + one.symbol) })),
      }),
    } as Surroundings['service'],
  }
  return server
}

/**
 * Without `locks` a window gets its own and does not wait for others; tests with overlapping
 * windows pass the same ones to both.
 */
function openWindow({ service }: ReturnType<typeof createServer>, locks = createLocks()) {
  const store = useSelfStockStore(createPinia())
  return { store, ...createSelfStock({ service, store: () => store, locks, tellSaved() {} }) }
}

type Window = ReturnType<typeof openWindow>

beforeEach(() => {
  $bus.fucCfgData.function.option_optional = true
  $bus.uuid = 'user'
})
afterEach(() => {
  $bus.removeStorage('selfStock')
  vi.mocked($message).mockClear()
})

describe('whatever fails, the server holds the list before or after the action', () => {
  const actions: Record<string, (window: Window) => Promise<unknown>> = {
    add: ({ addSelfStock }) => addSelfStock({ ...stock('hk00001'), gids: [11] }),
    remove: ({ removeSelfStock }) => removeSelfStock(stock('usAAPL')),
    'remove from a group': ({ removeSelfStock }) => removeSelfStock({ ...stock('usAAPL'), gid: 11 }),
    sort: ({ sortSelfStock }) => sortSelfStock({ gid: 0, originIndex: 2, newIndex: 0 }),
    'clear invalid': ({ clearInvalidStocks }) => clearInvalidStocks(),
    'new group': ({ setSelfStock }) => setSelfStock(({ group }) => void group.push(aGroup(12))),
  }
  const faults: Fault[] = [
    'refuses',
    'loses the request',
    'loses the answer',
    'never answers',
    'answers nothing',
  ]
  // Six actions, five faults and two requests to strike make 60 cases.
  const cases = Object.keys(actions).flatMap((action) =>
    faults.flatMap((fault) => [1, 2].map((request) => ({ action, fault, request }))),
  )

  it.each(cases)('$action, request $request $fault', async ({ action, fault, request }) => {
    async function run(...faults: (Fault | undefined)[]) {
      const server = createServer(aList())
      server.unlisted.add('hk00005')
      const window = openWindow(server)
      // The list is loaded before the faults are queued, so request 1 is the first that the action
      // itself makes.
      await window.getSelfStock()
      server.faults.push(...faults)
      const end = actions[action]!(window).catch(() => {})
      // An action whose answer never comes would hang the test; after 5 ms it goes on, with the
      // server as it stands.
      await Promise.race([end, new Promise((resolve) => setTimeout(resolve, 5))]) // or the client is killed
      return { server, window }
    }
    // A run without faults yields the state after the action. It must differ from the start, or
    // the comparison further down would prove nothing.
    const after = idsOf((await run()).server.list!)
    expect(after).not.toEqual(idsOf(aList()))

    // For request 2 the spread gives one undefined, which lets the first request pass and puts the
    // fault on the second.
    const { server, window } = await run(...Array(request - 1), fault)
    const held = idsOf(server.list!)
    expect([idsOf(aList()), after]).toContainEqual(held)
    // Where no answer comes the window cannot learn the outcome, so its store is not compared.
    if (fault !== 'never answers')
      await vi.waitFor(() => expect(idsOf(window.store.selfData)).toEqual(held), { interval: 1 })

    // A new store with the same server and the same stored copy: the next start must show what the
    // server holds, and a further change must build on it without bringing back or losing
    // anything.
    const restarted = openWindow(server)
    await restarted.getSelfStock()
    expect(idsOf(restarted.store.selfData)).toEqual(held)
    await restarted.addSelfStock(stock('hk09988'))
    expect(idsOf(server.list!)).toEqual({
      ...held,
      0: ['hk09988', ...held[0]!],
      1: ['hk09988', ...held[1]!],
    })
  })
})

it('shows a change at once, and takes it back when it could not be saved', async () => {
  const server = createServer(aList())
  const window = openWindow(server)
  await window.getSelfStock()
  // The first request of the action passes and the second is refused.
  server.faults.push(undefined, 'refuses')
  const adding = window.addSelfStock(stock('hk00001'))
  // Checked before anything is awaited, so the stock must be in the store by the time the call
  // returns.
  expect(window.store.selfDataMap.hk00001).toBe(true)
  await adding
  expect(window.store.selfDataMap.hk00001).toBeUndefined()
  expect($message).toHaveBeenCalledExactlyOnceWith('上傳自選股失敗')
})

it('lands overlapping actions of two windows one after another, past one that fails', async () => {
  const server = createServer(aList())
  const locks = createLocks()
  const [one, other] = [openWindow(server, locks), openWindow(server, locks)]
  await Promise.all([one.getSelfStock(), other.getSelfStock()])

  // Two requests pass for the first stock, and the third, which belongs to hk00002, is lost. That
  // stock must be missing at the end while the actions behind it still land.
  server.faults.push(undefined, undefined, 'loses the request')
  await Promise.all([
    one.addSelfStock(stock('hk00001')),
    one.addSelfStock(stock('hk00002')),
    other.removeSelfStock(stock('hk00700')),
    other.addSelfStock(stock('hk00003')),
    one.sortSelfStock({ gid: 1, originIndex: 3, newIndex: 0 }),
  ])
  // When the sort is called, its window shows hk00002, hk00001, hk00700, hk00005, so index 3 means
  // hk00005. By the time it lands the server has hk00003, hk00001, hk00005 and no index 3 at all;
  // the right result comes from moving the stock and not the place.
  expect(idsOf(server.list!)[1]).toEqual(['hk00005', 'hk00003', 'hk00001'])
  expect(idsOf(one.store.selfData)).toEqual(idsOf(server.list!))
})

it('saves nothing on top of a list that was never loaded', async () => {
  const server = createServer(aList())
  // One refusal meets the loading and the other the first request of the add.
  server.faults.push('refuses', 'refuses')
  const window = openWindow(server)
  await window.getSelfStock()
  expect($message).toHaveBeenLastCalledWith('獲取自選股列表失敗')
  expect(window.store.hasFailed).toBe(true)
  await window.addSelfStock(stock('hk00001'))
  expect(server.list).toEqual(aList())

  // With no fault left the same call succeeds, so the earlier failure does not block the window
  // for good.
  await window.addSelfStock(stock('hk00001'))
  expect(idsOf(server.list!)[0]).toEqual(['hk00001', 'hk00700', 'usAAPL', 'hk00005'])
})

it('saves nothing for a user who has gone', async () => {
  const server = createServer(aList())
  const window = openWindow(server)
  await window.getSelfStock()
  const adding = window.addSelfStock(stock('hk00001'))
  // The user changes while the action waits for its first answer. The comparison below includes
  // the version, so even an upload of the same stocks would show.
  $bus.uuid = 'the next user'
  await adding
  expect(server.list).toEqual(aList())
})

it('reads a list whose numbers come as text, and saves it whole', async () => {
  // Turns gids and versions into text, such as 11 into '11'.
  const list = JSON.parse(JSON.stringify(aList()), (_, part) =>
    typeof part === 'number' ? String(part) : part,
  )
  list.group[2].list.push(null)
  const server = createServer(withoutNull(list))
  const window = openWindow(server)
  await window.getSelfStock()
  expect(idsOf(window.store.selfData)).toEqual(idsOf(aList()))
  await window.addSelfStock(stock('hk00001'))
  // Groups are looked up with ===, so a gid left as '1' would not be found, and hk00001 would land
  // in a second group of that number instead of before hk00700.
  expect(idsOf(server.list!)).toEqual({
    0: ['hk00001', 'hk00700', 'usAAPL', 'hk00005'],
    1: ['hk00001', 'hk00700', 'hk00005'],
    2: ['usAAPL'],
    11: ['usAAPL'],
  })
})

it('gives a new user the default list once, and never in place of a first stock', async () => {
  const server = createServer()
  const locks = createLocks()
  const [one, other] = [openWindow(server, locks), openWindow(server, locks)]
  // One window adds its first stock while the other loads, both under the same locks. Whichever
  // comes first, the defaults must be there once, with hk00001 ahead of them.
  await Promise.all([one.addSelfStock(stock('hk00001')), other.getSelfStock()])
  expect(idsOf(server.list!)).toEqual({
    0: ['hk00001', 'hkHSI', 'hkHSCEI', 'hkHSCCI', 'hkHSTECH', 'usDIA', 'usQQQ', 'usSPY'],
    1: ['hk00001', 'hkHSI', 'hkHSCEI', 'hkHSCCI', 'hkHSTECH'],
    2: ['usDIA', 'usQQQ', 'usSPY'],
    3: [],
  })
  expect(idsOf(other.store.selfData)).toEqual(idsOf(server.list!))
})

it('shows what was loaded last until the server answers, and asks it until it does', async () => {
  vi.useFakeTimers()
  const server = createServer(aList())
  // This first window leaves the stored copy that the restarted one begins with.
  await openWindow(server).getSelfStock()
  for (const place of [0, 2]) server.list!.group[place]!.list.push(stock('usSPY')) // on another machine
  server.faults.push('loses the request', 'refuses')

  const restarted = openWindow(server)
  const isWatched = () => ['hk00700', 'usSPY'].map((id) => !!restarted.store.selfDataMap[id])
  void restarted.getSelfStock()
  // Nothing has been awaited yet, so hk00700 can only come from the copy, which lacks the usSPY
  // added since.
  expect(isWatched()).toEqual([true, false])
  await vi.advanceTimersByTimeAsync(6000)
  expect(isWatched()).toEqual([true, false])
  await vi.advanceTimersByTimeAsync(6000)
  // Two requests have failed, and a later one has brought the server's list within twelve seconds.
  expect(isWatched()).toEqual([true, true])
  expect($message).not.toHaveBeenCalled()
  vi.useRealTimers()
})

it('shows nobody the list of another user', async () => {
  const server = createServer(aList())
  await openWindow(server).getSelfStock()
  for (const uuid of ['the next user', '']) {
    $bus.uuid = uuid
    // With the server silent, any stock shown could only come from the copy stored for the first
    // user. The empty id stands for a further case that must not match it.
    server.faults.push('never answers')
    const window = openWindow(server)
    void window.getSelfStock()
    expect(window.store.allStocks).toEqual([])
  }
})

it('loads the list past a damaged copy', async () => {
  // Valid JSON of the wrong shape: a group that is null and a stock that is a number.
  $bus.putStorage('selfStock', JSON.stringify({ version: 1, group: [null, { gid: 0, list: [7] }] }))
  const window = openWindow(createServer(aList()))
  await window.getSelfStock()
  expect(window.store.selfDataMap.hk00700).toBe(true)
})

it('calls a stock invalid only when the latest check says so', async () => {
  const server = createServer(aList())
  // A stale mark in the stored list; the check finds hk00700 listed, so it must not be called
  // invalid.
  server.list!.group[0]!.list[0]!.isValid = false // of another day
  server.unlisted.add('usAAPL')
  const window = openWindow(server)
  await window.getSelfStock()
  expect(window.store.invalidStocks.map(({ symbol }) => symbol)).toEqual(['AAPL'])

  vi.spyOn(console, 'log').mockImplementation(() => {})
  // When the check fails, the earlier verdict on usAAPL must not live on: without a current answer
  // no stock counts as invalid.
  server.service.isValidSecurity = () => Promise.reject({ msg: 'Not now' })
  await window.getSelfStock()
  expect(window.store.hasInvalidStock).toBe(false)
})
