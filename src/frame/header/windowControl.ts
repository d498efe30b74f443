import { $color } from '../../core/color'
import { $env } from '../../core/env'
import { $settingsStore } from '../../core/settings'
import { logOut } from '../../net/logOut'

/** What the close button does, as the setting `closeToSkipTaskar` says. Anything else logs out and quits. */
const HIDE = 1
const QUIT = 2

/** The watch list in a small window, at first over the right edge of this one. */
export async function openStockList() {
  const { window: main } = await window.shellHost!.placement()
  const zoom = main.width / innerWidth
  const [width, height] = [220, 600]
  window.callShellBridge?.createNewWindow(
    null,
    'stockListWindow',
    {
      x: Math.round(main.x + main.width - (width + 16) * zoom),
      y: Math.round(main.y + 93 * zoom),
      width,
      height,
      useContentSize: true,
      alwaysOnTop: true,
      frame: false,
      fullscreen: false,
      resizable: false,
      minimizable: false,
      backgroundColor: $color.foreground,
    },
    '#/only-stock-list',
  )
}

export async function onClose() {
  const choice = $settingsStore.get('closeToSkipTaskar')
  if (choice === HIDE) return window.shellHost?.hide()
  if (choice !== QUIT) await logOut({ exitProgram: true })
  // This edition asks for a login at every start.
  if ($env.brokerCode === 'norbe') $settingsStore.remove('secret-auth')
  window.callShellBridge?.windowClose()
}
