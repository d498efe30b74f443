import { BrowserWindow, screen, shell, type WebContents } from 'electron'
import { readExternalAddress } from '../core/windows/openExternal'
import type { SettingsEntry } from '../core/platform/settingsBackend'
import type { ShareObject, ShellHost, ShellStart } from '../core/platform/shellApi'
import { build } from './buildSettings'
import { closeAgreed, keepOpen } from './closing'
import { readMachineId } from './machineId'
import { relaunch } from './relaunch'
import { settingsFile, settingsStore, writeSetting } from './settings'
import { shareObject } from './shareObject'

/** What `shellHost` asks for: the client's own windows only. */
export const hostOperations = {
  async 'start-window'(): Promise<ShellStart> {
    const ids = await readMachineId()
    // Nothing may come between this copy of the settings and the answer: the window hears only of later writes.
    return {
      build,
      settings: settingsFile.entries(),
      settingsPath: settingsFile.path,
      platform: process.platform,
      ...ids,
      sysLangType: shareObject.sysLangType,
      hasWebView: 'electron' in process.versions,
    }
  },
  'write-setting'({ key, entry }: { key: string; entry?: SettingsEntry }, sender: WebContents) {
    writeSetting(key, entry, sender)
  },
  'open-settings-file': () => settingsStore.openInEditor(),

  'read-share-object': () => shareObject,
  'write-share-object'({ fields }: { fields: Partial<ShareObject> }) {
    Object.assign(shareObject, fields)
  },

  'window-placement'(_request: object, sender: WebContents): Awaited<ReturnType<ShellHost['placement']>> {
    const window = BrowserWindow.fromWebContents(sender)!.getBounds()
    return { window, display: screen.getDisplayMatching(window).bounds }
  },
  'close-agreed': (_request: object, sender: WebContents) =>
    closeAgreed(BrowserWindow.fromWebContents(sender)!),
  'keep-open': (_request: object, sender: WebContents) => keepOpen(BrowserWindow.fromWebContents(sender)!),
  relauch: relaunch,

  'open-external'({ address }: { address: string }) {
    const href = readExternalAddress(address)
    if (href) return shell.openExternal(href)
  },
}
