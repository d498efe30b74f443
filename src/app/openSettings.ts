import { $env } from '../core/env'
import { openCentredWindow, openPageWindow } from '../core/openCentredWindow'

export function openSettings() {
  if ($env.isWeb) openPageWindow('#/settings', 690, 512)
  else void openCentredWindow('settingsWindow', '#/settings', { width: 800, height: 600 })
}
