import type { BuildSettings } from './buildSettings'
import type { SettingsBackend, SettingsEntry } from './settingsBackend'
import type { ShellHost, ShellStart } from './shellApi'
import { keysIn, storage } from './storage'

/** What the window stands on: the shell, or in the web build the browser alone. */
export interface Platform {
  build: BuildSettings
  settings: SettingsBackend
  /** Only with a shell. */
  shell?: Pick<ShellStart, 'platform' | 'machineId' | 'osMachineId' | 'sysLangType' | 'hasWebView'>
}

export const platform: Platform = await connect()

async function connect(): Promise<Platform> {
  const shell = window.shellHost
  if (!shell) return { build: readPageSettings(), settings: browserSettings(storage) }

  const start = await shell.start()
  return { build: start.build, shell: start, settings: sharedSettings(shell, start) }
}

/** A copy of the settings file that follows the writes of all windows. */
function sharedSettings(shell: ShellHost, { settings, settingsPath }: ShellStart): SettingsBackend {
  const entries = new Map(Object.entries(settings))
  /** Writes of this window that the shell has not confirmed yet: what others wrote before them is over. */
  const unconfirmed = new Map<string, number>()

  function keep(key: string, entry: SettingsEntry | undefined) {
    if (entry) entries.set(key, entry)
    else entries.delete(key)
  }

  function write(key: string, entry: SettingsEntry | undefined) {
    const saved = copyOf(entry)
    keep(key, saved)
    unconfirmed.set(key, (unconfirmed.get(key) ?? 0) + 1)
    shell.writeSetting(key, saved)
  }

  shell.onSetting((key, entry, isOwn) => {
    const waiting = unconfirmed.get(key) ?? 0
    if (!waiting) keep(key, entry)
    else if (isOwn) unconfirmed.set(key, waiting - 1)
  })

  return {
    path: settingsPath,
    read: (key) => copyOf(entries.get(key)),
    write,
    clear: () => [...entries.keys()].forEach((key) => write(key, undefined)),
    openInEditor: () => shell.openSettingsFile(),
  }
}

/** Tells when another window has written or deleted one of these settings, for whichever user. */
export function onChangeElsewhere(names: string[], listener: () => void) {
  const isMeant = (key: string) => names.some((name) => key === name || key.startsWith(`${name}-`))
  window.shellHost?.onSetting((key, _entry, isOwn) => {
    if (!isOwn && isMeant(key)) listener()
  })
  window.addEventListener('storage', ({ key }) => {
    const isEmptied = key === null // as by a user who has his browser forget the site
    if (isEmptied || (key.startsWith(PREFIX) && isMeant(key.slice(PREFIX.length)))) listener()
  })
}

/** As it would come back from the file: what its owner changes later changes no setting. */
function copyOf(entry: SettingsEntry | undefined): SettingsEntry | undefined {
  return entry && JSON.parse(JSON.stringify(entry))
}

/** The server of the web build writes the build settings into the page. */
function readPageSettings(): BuildSettings {
  return JSON.parse(document.getElementById('build-settings')!.textContent)
}

const PREFIX = 'settings.'

function browserSettings(storage: Storage): SettingsBackend {
  return {
    path: '',
    read(key) {
      try {
        return JSON.parse(storage.getItem(PREFIX + key) ?? 'null') ?? undefined
      } catch {
        return undefined
      }
    },
    write(key, entry) {
      if (!entry) return storage.removeItem(PREFIX + key)
      try {
        storage.setItem(PREFIX + key, JSON.stringify(entry))
      } catch (error) {
        console.error('---------->settings', error) // no room left: the screen works on without it
      }
    },
    clear() {
      for (const key of keysIn(storage)) if (key.startsWith(PREFIX)) storage.removeItem(key)
    },
    openInEditor() {},
  }
}
