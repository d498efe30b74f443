import { $color } from './color'
import type { ChildWindowOptions } from './shellApi'

/** Opens a window of fixed size in the middle of the display that holds this one. */
export async function openCentredWindow(
  name: string,
  route: `#/${string}`,
  { width, height, ...options }: ChildWindowOptions & { width: number; height: number },
) {
  const { display } = await window.shellHost!.placement()
  if (!display) return
  const place: ChildWindowOptions = {
    x: display.x + display.width / 2 - width / 2,
    y: display.y + display.height / 2 - height / 2,
    width,
    height,
    minWidth: width,
    minHeight: height,
  }
  const look: ChildWindowOptions = {
    frame: false,
    fullscreen: false,
    resizable: false,
    titleBarStyle: 'hiddenInset',
    backgroundColor: $color.foreground,
  }
  window.callShellBridge?.createNewWindow(null, name, { ...place, ...look, ...options }, route)
}

/** The same in the web build: the route in a browser window of its own. */
export function openPageWindow(route: `#/${string}`, width: number, height: number) {
  window.open(`${location.pathname}${route}`, '_blank', `width=${width},height=${height}`)
}
