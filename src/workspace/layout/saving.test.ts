import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { createLocks } from '../../core/windows/betweenWindows'
import { $bus } from '../../core/session/bus'
import type { LayoutConfigEntry } from '../../net/trade/userApi'
import { defaultPanels } from './catalogue'
import { boxOf, readPanels, type PanelLayout } from './panel'
import { defaultTabs, readTabs } from './tabs'
import { useWorkspace } from './useWorkspace'

vi.mock('../../ui/dialogs/toast', () => ({ $message: vi.fn() }))

/** Where the panels of each tab lie. */
type Desk = Record<string, Record<string, number>>
/** `about`: name of the tab or panel; empty for all of them. */
interface Deed {
  about: string
  repeat(desk: Desk): void
}

const placesOf = (panels: PanelLayout[string] = []) =>
  Object.fromEntries(panels.map((panel) => [panel.domId, boxOf(panel).x]))

/** What the user has done, as far as it can be done to any other desk. */
const deedOf = (before: Desk, after: Desk, about: string): Deed => ({
  about,
  repeat(desk) {
    if (!about) for (const tab of Object.keys(desk)) delete desk[tab]
    for (const tab of Object.keys(before)) if (!after[tab]) delete desk[tab]
    for (const [tab, places] of Object.entries(after)) {
      if (!about || !before[tab]) desk[tab] ??= { ...places }
      for (const panel in before[tab]) if (!(panel in places)) delete desk[tab]?.[panel]
      for (const [panel, x] of Object.entries(places)) {
        const isMoved = before[tab] && before[tab][panel] !== x
        if (isMoved && desk[tab] && (panel in desk[tab] || !(panel in before[tab]!))) desk[tab][panel] = x
      }
    }
  },
})

function after(desk: Desk, deeds: Deed[]) {
  const copy = structuredClone(desk)
  for (const { repeat } of deeds) repeat(copy)
  return copy
}

const random = (count: number) => Math.floor(Math.random() * count)
const oneOf = <T>(list: T[]): T => list[random(list.length)]!
const clash = ({ about: one }: Deed, { about: other }: Deed) => one.startsWith(other) || other.startsWith(one)

/** Everything that comes by chance follows from the seed. */
function seed(state: number) {
  vi.spyOn(Math, 'random').mockImplementation(() => {
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
  })
}

/** The server, and the ways in which a request can end. */
function aServer(slowness: number) {
  const texts = new Map<number, string>()
  let connectedFrom = 0
  const server = {
    isFaulty: true,
    /** Layouts that are neither those before nor those after what the user did, or have something twice. */
    torn: [] as unknown[],
    desk(): Desk {
      const panels = readPanels(texts.get(1) ?? '{}') ?? defaultPanels()
      const tabs = readTabs(texts.get(2) ?? '[]') ?? defaultTabs()
      return Object.fromEntries(tabs.map(({ key }) => [key, placesOf(panels[key])]))
    },
    async answer<T>(client: { isDead: boolean }, act: () => T): Promise<T> {
      const never = new Promise<T>(() => {})
      if (client.isDead) return never
      if (slowness) await new Promise((resolve) => setTimeout(resolve, random(slowness)))
      const fate = server.isFaulty ? random(12) : undefined
      if (fate === 0 || Date.now() < connectedFrom) throw { msg: 'refused' }
      if (fate === 1) client.isDead = true
      if (client.isDead) return never
      const answer = act()
      if (fate === 2) {
        connectedFrom = Date.now() + random(2) * random(9000)
        throw { msg: 'answer lost' }
      }
      if (fate === 3) client.isDead = true
      return client.isDead ? never : answer
    },
    read: (type: number) => (texts.has(type) ? [{ type, configValue: texts.get(type)! }] : []),
    write(entries: LayoutConfigEntry[]) {
      for (const { type, configValue } of entries) {
        texts.set(type, configValue)
        const stored = Object.values(JSON.parse(configValue) as Record<string, object>).flat()
        const names = stored.map((one) => ('domId' in one ? one.domId : 'key' in one && one.key))
        if (new Set(names).size < names.length) server.torn.push(names)
      }
    },
  }
  return server
}

/** A client at work, until it is killed or its user leaves the screen. */
function start(server: ReturnType<typeof aServer>, client = { isDead: false, locks: createLocks() }) {
  const deeds: Deed[] = []
  let known = 0 // so many of them are on the server for certain
  let hasReset = false

  const service = {
    pcHomeLayoutConfigList: ({ type }: Pick<LayoutConfigEntry, 'type'>) =>
      server.answer(client, () => server.read(type) as LayoutConfigEntry[]),
    async configPcHomeLayout(entries: LayoutConfigEntry[]) {
      const saved = await server.answer(client, () => {
        const before = server.desk()
        server.write(entries)
        const ends = deeds.map((_, index) => index + 1).toReversed()
        const isWhole = (from: number, to: number) =>
          JSON.stringify(after(before, deeds.slice(from, to))) === JSON.stringify(server.desk())
        const end = ends.find((to) =>
          ends.some((from) => from > known && from <= to && isWhole(from - 1, to)),
        )
        if (!end) server.torn.push([before, server.desk()])
        return end ?? known
      })
      known = saved
    },
  }
  const scope = effectScope()
  const workspace = scope.run(() => useWorkspace({ service, locks: client.locks }))!
  const { tabs, panels, currentTab } = workspace
  void workspace.load()

  function view(): Desk {
    const shown = currentTab.value
    const desk = tabs.value.map(({ key }) => {
      currentTab.value = key
      return [key, placesOf(panels.value)]
    })
    currentTab.value = shown
    return Object.fromEntries(desk) as Desk
  }

  const actions = {
    addTab: () => (workspace.addTab(), currentTab.value),
    copyTab: () => (workspace.copyTab(oneOf(tabs.value)), currentTab.value),
    closeTab() {
      const tab = oneOf(tabs.value.slice(1))
      if (tab) workspace.closeTab(tab)
      return tab?.key
    },
    addPanel: () => (workspace.addPanel('clock', { width: 900, height: 600 }), panels.value.at(-1)!.domId),
    removePanel() {
      const panel = oneOf(panels.value)
      if (panel) workspace.removePanel(panel.domId)
      return panel?.domId
    },
    movePanel() {
      const panel = oneOf(panels.value)
      if (panel) workspace.placePanel(panel.domId, { ...boxOf(panel), x: random(1000) })
      return panel?.domId
    },
    reset: () => ((hasReset = true), workspace.reset(), ''),
  }

  return {
    client,
    deeds,
    view,
    /** Comes back at once. */
    leave() {
      scope.stop()
      return start(server, client)
    },
    kill() {
      client.isDead = true
      return start(server)
    },
    act({ mayReset }: { mayReset: boolean }) {
      if (client.isDead || !workspace.isReady.value) return
      const before = view()
      currentTab.value = oneOf(tabs.value).key
      const name = mayReset && !random(30) ? 'reset' : oneOf(Object.keys(actions).slice(0, -1))
      const isKept = workspace.isOwn.value || hasReset || name === 'reset'
      const about = actions[name as keyof typeof actions]()
      if (isKept && about !== undefined) deeds.push(deedOf(before, view(), about))
    },
  }
}

let users = 0
beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  $bus.uuid = `saving ${++users}`
})

it.each([
  ['one machine with a slow network', 1, 700],
  ['two machines at once', 2, 0],
])('no failure, lost answer or kill costs the layout on %s', async (_case, count, slowness) => {
  for (let run = 0; run < 20; run++) {
    seed(run)
    $bus.uuid = `saving ${++users}`
    const server = aServer(slowness)
    const machines = Array.from({ length: count }, () => start(server))
    const history = machines.map(() => new Set<Deed[]>())
    for (let step = 0; step < 60; step++) {
      server.isFaulty = step < 50
      const place = random(count)
      // The machines never save in the same instant: that alone the server could not put in order.
      await vi.advanceTimersByTimeAsync(place)
      const machine = machines[place]!
      if (!random(20)) $bus.removeStorage('CUSTOMIZE_CONFIG_LIST')
      const end = random(30)
      if (machine.client.isDead || end === 0) machines[place] = machine.kill()
      else if (end === 1) machines[place] = machine.leave()
      else machine.act({ mayReset: count === 1 })
      history[place]!.add(machines[place]!.deeds)
      await vi.advanceTimersByTimeAsync(10 * random(60) + 10 - place)
    }
    await vi.advanceTimersByTimeAsync(20_000)
    expect(server.torn, `run ${run}`).toEqual([])

    const desk = server.desk()
    machines.forEach(({ client, deeds, view }, place) => {
      if (client.isDead) return
      const others = history.flatMap((visits, other) => (other === place ? [] : [...visits].flat()))
      const own = deeds.filter((deed) => !others.some((other) => clash(deed, other)))
      expect(after(desk, own), `run ${run}: all that was done is there`).toEqual(desk)
      if (count === 1) expect(view(), `run ${run}`).toEqual(desk)
    })
    for (const { client } of machines) client.isDead = true
  }
})
