import type { ChildWindowOptions } from '../core/platform/shellApi'
import { applyZoom, openWindow, zoomFactor } from './windows'
import { windows } from './windowTable'

/** What a page may decide about a window, and what each option must be. */
const OPTIONS: Record<keyof ChildWindowOptions, 'number' | 'boolean' | 'string'> = {
  x: 'number',
  y: 'number',
  width: 'number',
  height: 'number',
  minWidth: 'number',
  minHeight: 'number',
  center: 'boolean',
  useContentSize: 'boolean',
  resizable: 'boolean',
  minimizable: 'boolean',
  alwaysOnTop: 'boolean',
  fullscreen: 'boolean',
  frame: 'boolean',
  titleBarStyle: 'string',
  backgroundColor: 'string',
}
const SIZES = ['width', 'height', 'minWidth', 'minHeight']

/** Opens the window, or shows it as it stands when it is open. */
export function openChildWindow(name: string, wanted: Record<string, unknown>, startRoute: string) {
  const existing = windows.get(name)
  if (existing && !existing.isDestroyed()) return existing.show()
  if (!startRoute.startsWith('#/')) throw new Error(`not a start route: ${startRoute}`)

  const window = openWindow(name, startRoute, { ...readOptions(wanted, zoomFactor()), show: false })
  window.webContents.on('render-process-gone', (_event, { reason }) => {
    if (reason !== 'clean-exit') window.destroy() // else the next call would show it dead
  })
  applyZoom(window)
  window.once('ready-to-show', () => {
    applyZoom(window)
    window.show()
  })
}

function readOptions(wanted: Record<string, unknown>, zoom: number): ChildWindowOptions {
  const options: Record<string, unknown> = {}
  for (const [name, type] of Object.entries(OPTIONS)) {
    const value = wanted[name]
    if (typeof value !== type || (type === 'number' && !Number.isFinite(value))) continue
    options[name] =
      type === 'number' ? Math.floor((value as number) * (SIZES.includes(name) ? zoom : 1)) : value
  }
  return options
}
