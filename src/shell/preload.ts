import { contextBridge, ipcRenderer } from 'electron'
import { desktopOrigins } from '../core/platform/desktopOrigins'
import type { SettingsEntry } from '../core/platform/settingsBackend'
import type { ShellHost } from '../core/platform/shellApi'
import { ask, callShellBridge, request } from './shellRequests'

interface SettingChange {
  key: string
  entry?: SettingsEntry
  isOwn: boolean
}

/** Listens to the shell; the result ends it. */
function listen<Args extends unknown[]>(channel: string, listener: (...args: Args) => void) {
  const receive = (_event: unknown, ...args: unknown[]) => listener(...(args as Args))
  ipcRenderer.on(channel, receive)
  return () => void ipcRenderer.off(channel, receive)
}

const shellHost: ShellHost = {
  start: () => ask('start-window'),
  writeSetting: (key, entry) => request('write-setting', { key, entry }),
  openSettingsFile: () => request('open-settings-file'),
  onSetting: (listener) =>
    listen('setting', ({ key, entry, isOwn }: SettingChange) => listener(key, entry, isOwn)),
  onMessage: (ipcName, listener) =>
    listen('window-message', (name: string, message: Record<string, unknown>) => {
      if (name === ipcName) listener(message)
    }),
  readShareObject: () => ask('read-share-object'),
  writeShareObject: (fields) => request('write-share-object', { fields }),
  placement: () => ask('window-placement'),
  closeAgreed: () => request('close-agreed'),
  keepOpen: () => request('keep-open'),
  relaunch: () => request('relauch'),
  openExternal: (address) => request('open-external', { address }),
}

// A window that was led away from the client's own page offers nothing to where it went.
if (Object.values(desktopOrigins).includes(location.origin)) {
  contextBridge.exposeInMainWorld('callShellBridge', callShellBridge)
  contextBridge.exposeInMainWorld('shellHost', shellHost)
}
