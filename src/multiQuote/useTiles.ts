import { computed, onScopeDispose, ref } from 'vue'
import { $env } from '../core/env'
import { $settingsStore } from '../core/settings'
import { throttle } from '../core/timing'
import type { LayoutConfigEntry } from '../net/trade/userApi'
import { moreOption, type PageKind } from './catalogue'
import { addedTile, builtInTiles, readTiles, type MultiQuoteTile } from './tiles'

/** The copy of this machine, for when the server cannot be read. */
const COPY = 'MULTIQUOTE_CONFIG_LIST'
const SYNC = 'isSyncType'
/** The part of the user's layout that the server keeps for this page. */
const LAYOUT_TYPE = 3
const SAVE_TIME = 300

interface Service {
  pcHomeLayoutConfigList(query: { type: typeof LAYOUT_TYPE }): Promise<LayoutConfigEntry[]>
  configPcHomeLayout(entries: LayoutConfigEntry[]): Promise<unknown>
}

/** Saves go one after the other: the server must end with the newest. */
let sending: Promise<unknown> = Promise.resolve()

/** The tiles of the user, on every machine the same. */
export function useTiles(service: Service) {
  const tiles = ref<MultiQuoteTile[]>([])
  const isSyncType = ref(!!$settingsStore.get<boolean>(SYNC))
  /** The server has not taken the last change. */
  let isBehind = false

  async function sendTiles() {
    try {
      await service.configPcHomeLayout([{ configValue: JSON.stringify(tiles.value), type: LAYOUT_TYPE }])
      isBehind = false
    } catch (error) {
      isBehind = true
      console.log('configPcHomeLayout===>', error)
    }
  }
  const send = throttle(() => (sending = sending.then(sendTiles)), SAVE_TIME)
  onScopeDispose(() => isBehind && send())

  const keepCopy = () => $settingsStore.put(COPY, JSON.stringify(tiles.value))
  function save() {
    keepCopy()
    send()
  }

  function readCopy() {
    try {
      return readTiles($settingsStore.get<string>(COPY))
    } catch {
      return []
    }
  }

  /** What could not be read is not replaced on the server until the user changes something. */
  async function load() {
    const builtIn = builtInTiles($env.isSG)
    await sending
    try {
      const [entry] = await service.pcHomeLayoutConfigList({ type: LAYOUT_TYPE })
      const stored = readTiles(entry?.configValue || undefined)
      const isUsable = stored.length >= builtIn.length
      tiles.value = isUsable ? stored : builtIn
      if (isUsable) keepCopy()
      else save()
    } catch (error) {
      console.log('pcHomeLayoutConfigList===>', error)
      const copy = readCopy()
      tiles.value = copy.length ? copy : builtIn
    }
  }

  /** All tiles show what the first one shows, if there is such a page for their stocks. */
  function synchronise() {
    const [first, ...others] = tiles.value
    const { activePage } = first.options
    for (const { options } of others)
      if (moreOption(options.market).some(({ value }) => value === activePage))
        options.activePage = activePage
  }

  function setSyncType(isOn: boolean) {
    isSyncType.value = isOn
    $settingsStore.put(SYNC, isOn)
  }

  return {
    tiles,
    isSyncType: computed({
      get: () => isSyncType.value,
      set(isOn) {
        setSyncType(isOn)
        if (!isOn) return
        synchronise()
        save()
      },
    }),
    load,
    add(area: Parameters<typeof addedTile>[1]) {
      tiles.value.push(addedTile(tiles.value, area))
      save()
    },
    remove(tile: MultiQuoteTile) {
      tiles.value = tiles.value.filter((other) => other !== tile)
      save()
    },
    chooseStock({ options }: MultiQuoteTile, { market, symbol }: { market: string; symbol: string }) {
      Object.assign(options, { market, symbol })
      save()
    },
    /** A page chosen for any other tile than the first ends their likeness. */
    choosePage(tile: MultiQuoteTile, kind: PageKind) {
      tile.options.activePage = kind
      if (tile !== tiles.value[0]) setSyncType(false)
      else if (isSyncType.value) synchronise()
      save()
    },
  }
}
