import type { RouteMeta } from 'vue-router'
import { $env } from '../core/environment/env'

/** Screens that fill a window of their own, without being marked as such. */
const BARE_SCREENS = ['onlyOption', 'only-stock-list']

/** The screen stands in the frame of the main window: header, menu and footer. */
export function hasFrame({ name, meta }: { name?: unknown; meta: RouteMeta }): boolean {
  return !$env.isQuelvar && !meta.isFullScreen && !meta.isSmallWindow && !BARE_SCREENS.includes(String(name))
}
