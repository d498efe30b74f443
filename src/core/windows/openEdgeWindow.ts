import { $color } from '../theme/color'
import type { ChildWindowOptions, WindowName } from '../platform/shellApi'

/** To the right edge of the window below, and to its top: under the tabs. */
const MARGIN = 16
const TOP = 93

/**
 * Opens a small window that stays on top, at first over the right edge of this one and whole on the display, or
 * shows it if it is open.
 */
export async function openEdgeWindow(
  name: WindowName,
  route: `#/${string}`,
  { width, height, ...limits }: ChildWindowOptions & Record<'width' | 'height', number>,
) {
  const { window: own, display = own } = await window.shellHost!.placement()
  // The shell enlarges the window by the user's zoom, as it did the page in this one.
  const zoom = own.width / innerWidth
  const lowest = display.y + display.height - height * zoom
  window.callShellBridge!.createNewWindow(
    null,
    name,
    {
      x: Math.round(own.x + own.width - (width + MARGIN) * zoom),
      y: Math.round(Math.max(display.y, Math.min(own.y + TOP * zoom, lowest))),
      width,
      height,
      ...limits,
      useContentSize: true,
      alwaysOnTop: true,
      frame: false,
      fullscreen: false,
      resizable: false,
      minimizable: false,
      backgroundColor: $color.foreground,
    },
    route,
  )
}
