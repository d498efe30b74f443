import { computed, ref } from 'vue'
import { $env } from '../core/environment/env'
import { $settingsStore } from '../core/settings/settings'
import { $t } from '../core/texts/texts'
import { useLayout, type LayoutSurroundings } from '../net/user/useLayout'
import { $message } from '../ui/dialogs/toast'
import { moreOption, type PageKind } from './catalogue'
import { addedTile, builtInTiles, readTiles, type MultiQuoteTile } from './tiles'

const SYNC = 'isSyncType'

/** All tiles show what the first one shows, if there is such a page for their stocks. */
function synchronise([first, ...others]: MultiQuoteTile[]) {
  const { activePage } = first!.options
  for (const { options } of others)
    if (moreOption(options.market).some(({ value }) => value === activePage)) options.activePage = activePage
}

/** The tiles of the user, on every machine the same. */
export function useTiles(surroundings?: LayoutSurroundings) {
  const page = useLayout<{ tiles: MultiQuoteTile[] }>(
    {
      name: 'MULTIQUOTE_CONFIG_LIST',
      parts: {
        tiles: {
          type: 3,
          begin: () => builtInTiles($env.isSG),
          parse: (text) => readTiles(text, builtInTiles($env.isSG)),
        },
      },
      onFailedSave: () =>
        $message(
          $t(['多报价页面保存失败', '多報價頁面保存失敗', 'The multi quotation page could not be saved']),
        ),
    },
    surroundings,
  )

  const tiles = computed(() => page.layout.value?.tiles ?? [])
  const change = (change: (tiles: MultiQuoteTile[]) => void) => page.change(({ tiles }) => change(tiles))

  const isSyncType = ref(!!$settingsStore.get(SYNC))
  function setSyncType(isOn: boolean) {
    isSyncType.value = isOn
    $settingsStore.put(SYNC, isOn)
  }

  const changeTile = ({ domId }: MultiQuoteTile, options: Partial<MultiQuoteTile['options']>) =>
    change((tiles) => Object.assign(tiles.find((tile) => tile.domId === domId)?.options ?? {}, options))

  return {
    tiles,
    isSyncType: computed({
      get: () => isSyncType.value,
      set(isOn) {
        setSyncType(isOn)
        if (isOn) change(synchronise)
      },
    }),
    load: page.load,
    add(area: Parameters<typeof addedTile>[1]) {
      const added = addedTile(tiles.value, area)
      change((tiles) => {
        if (!tiles.some(({ domId }) => domId === added.domId)) tiles.push(structuredClone(added))
      })
    },
    remove: ({ domId }: MultiQuoteTile) =>
      change((tiles) => {
        const place = tiles.findIndex((tile) => tile.domId === domId)
        if (place >= 0) tiles.splice(place, 1)
      }),
    chooseStock: (tile: MultiQuoteTile, { market, symbol }: { market: string; symbol: string }) =>
      changeTile(tile, { market, symbol }),
    /** Another page for any other tile than the first ends their likeness. */
    choosePage(tile: MultiQuoteTile, activePage: PageKind) {
      const isFirst = tile.domId === tiles.value[0]?.domId
      if (!isFirst && tile.options.activePage === activePage) return
      changeTile(tile, { activePage })
      if (!isFirst) setSyncType(false)
      else if (isSyncType.value) change(synchronise)
    },
  }
}
