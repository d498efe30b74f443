import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import path from 'node:path'
import type { Look } from './browser'

interface Preferences {
  autofill?: object
  download?: object
  browser?: { app_window_placement?: Record<string, Placement> }
  partition?: object
}

type Side = 'left' | 'top' | 'right' | 'bottom'
type Placement = Record<Side | `work_area_${Side}`, number>

/** The name under which the browser keeps the place of a window that starts on a blank page. */
const FIRST_WINDOW = '_text/html,'

/** Writes what the browser takes only from its profile. It must not be running. */
export function writePreferences(profile: string, look: Look) {
  const file = path.join(profile, 'Default', 'Preferences')
  const kept = readPreferences(file)
  const preferences = {
    ...kept,
    partition: {
      ...kept.partition,
      default_zoom_level: { x: Math.log(look.zoomFactor) / Math.log(1.2) },
      per_host_zoom_levels: {},
    },
    browser: { ...kept.browser, app_window_placement: placeFirstWindow(kept, look) },
    download: { ...kept.download, prompt_for_download: true },
    // The browser would offer to keep the passwords of the login window.
    credentials_enable_service: false,
    autofill: { ...kept.autofill, profile_enabled: false, credit_card_enabled: false },
  }
  mkdirSync(path.dirname(file), { recursive: true })
  writeFileSync(file, JSON.stringify(preferences))
}

function readPreferences(file: string): Preferences {
  try {
    return JSON.parse(readFileSync(file, 'utf8'))
  } catch {
    return {} // the first start
  }
}

/** In the middle of the screen, which is known from the time before. */
function placeFirstWindow({ browser }: Preferences, { width, height }: Look) {
  const last = browser?.app_window_placement?.[FIRST_WINDOW]
  if (!last) return {}
  const left = Math.round((last.work_area_left + last.work_area_right - width) / 2)
  const top = Math.round((last.work_area_top + last.work_area_bottom - height) / 2)
  return { [FIRST_WINDOW]: { ...last, left, top, right: left + width, bottom: top + height } }
}
