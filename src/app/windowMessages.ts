import { rebindShortcuts, type ShortcutChange } from '../core/hotKeys/bindShortcuts'
import { openExternal } from '../core/openExternal'
import { $settingsStore } from '../core/settings'
import { setStockColor } from '../core/stockColor'
import { useNoticeStore } from '../core/store/notice'

/** What the settings window and other child windows ask of this one, over the shell. */
export function listenToWindows() {
  window.shellHost?.onMessage('stockColor', applyStockColor)
  window.shellHost?.onMessage('reload', () => location.reload())
  window.shellHost?.onMessage('registerKeyBord', ({ params }) => rebindShortcuts(params as ShortcutChange))
}

/** The same in the web build, where child windows are pages that this one has opened. */
export function listenToPages() {
  const actions: Record<string, (message: PageMessage) => void> = {
    roseFallColor: applyStockColor,
    reload: () => location.reload(),
    registerKeyBord: ({ params }) => rebindShortcuts(params as ShortcutChange),
    openWindow: ({ url }) => openExternal(url ?? ''),
  }
  window.addEventListener('message', ({ origin, data }: MessageEvent<PageMessage | undefined>) => {
    if (origin === location.origin && data?.action) actions[data.action]?.(data)
  })
}

interface PageMessage {
  action: string
  params?: unknown
  url?: string
}

function applyStockColor() {
  const stockColor = $settingsStore.get<number>('stockColor') ?? 0
  useNoticeStore().SET_STOCK_COLOR({ stockColor })
  setStockColor(stockColor)
}
