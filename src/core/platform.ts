import type { BuildSettings } from './buildSettings'
import type { SettingsBackend, SettingsEntry } from './settingsStore'
import type { ShellStart } from './shellApi'

/** What the window stands on: the shell, or in the web build the browser alone. */
export interface Platform {
  build: BuildSettings
  settings: SettingsBackend
  /** Only with a shell. */
  shell?: Pick<ShellStart, 'platform' | 'machineId' | 'sysLangType'>
}

export const platform: Platform = await connect()

async function connect(): Promise<Platform> {
  const shell = window.shellHost
  if (!shell) return { build: readPageSettings(), settings: browserSettings(localStorage) }

  const start = await shell.start()
  const entries = new Map(Object.entries(start.settings))
  shell.onSetting((key, entry) => keep(entries, key, entry))
  return {
    build: start.build,
    shell: start,
    settings: {
      path: start.settingsPath,
      read: (key) => copyOf(entries.get(key)),
      write(key, entry) {
        const saved = copyOf(entry)
        keep(entries, key, saved)
        shell.writeSetting(key, saved)
      },
      clear() {
        entries.clear()
        shell.clearSettings()
      },
      openInEditor: () => shell.openSettingsFile(),
    },
  }
}

/** As it would come back from the file: what its owner changes later changes no setting. */
function copyOf(entry: SettingsEntry | undefined): SettingsEntry | undefined {
  return entry && JSON.parse(JSON.stringify(entry))
}

function keep(entries: Map<string, SettingsEntry>, key: string, entry: SettingsEntry | undefined) {
  if (entry) entries.set(key, entry)
  else entries.delete(key)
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
      for (const key of Object.keys(storage)) if (key.startsWith(PREFIX)) storage.removeItem(key)
    },
    openInEditor() {},
  }
}
