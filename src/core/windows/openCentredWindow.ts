import { $color } from '../theme/color'
import type { ChildWindowOptions } from '../platform/shellApi'

/** Opens a window of fixed size in the middle of the display that holds this one, or shows it if it is open. */
export async function openCentredWindow(
  name: string,
  route: `#/${string}`,
  {
    width: wantedWidth,
    height: wantedHeight,
    ...options
  }: ChildWindowOptions & Record<'width' | 'height', number>,
) {
  const { display, window: own } = await window.shellHost!.placement()
  if (!display) return
  // The shell enlarges the window by the user's zoom, as it did this one.
  const zoom = own.width / innerWidth
  const width = Math.min(wantedWidth, Math.floor(display.width / zoom))
  const height = Math.min(wantedHeight, Math.floor(display.height / zoom))
  const place: ChildWindowOptions = {
    x: Math.round(display.x + (display.width - width * zoom) / 2),
    y: Math.round(display.y + (display.height - height * zoom) / 2),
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
  await new Promise((answer) =>
    window.callShellBridge!.createNewWindow(answer, name, { ...place, ...look, ...options }, route),
  )
}

/** The same in the web build: the route in a browser window of its own. With a name there is only one. */
export function openPageWindow(
  route: `${`?${string}` | ''}#/${string}`,
  width: number,
  height: number,
  name = '_blank',
) {
  window.open(`${location.pathname}${route}`, name, `width=${width},height=${height}`)?.focus()
}
