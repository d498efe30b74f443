import { $env } from '../core/environment/env'
import { openCentredWindow, openPageWindow } from '../core/windows/openCentredWindow'

export function openSettings() {
  if ($env.isWeb) openPageWindow('#/settings', 690, 512)
  else void openCentredWindow('settingsWindow', '#/settings', { width: 800, height: 600 })
}
