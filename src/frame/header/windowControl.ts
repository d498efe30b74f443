import { $color } from '../../core/color'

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
