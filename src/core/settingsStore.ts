import { decryptWithPassphrase, encryptWithPassphrase } from './cipher'

const DAY = 86_400_000

/** One member of the settings file. */
export interface SettingsEntry {
  value: unknown
  /** When the entry expires, in milliseconds since 1970; null: never. */
  time: number | null
}

/** Where the entries are kept: the shell's file, a window's copy of it, or the browser's storage. */
export interface SettingsBackend {
  path: string
  read(key: string): SettingsEntry | undefined
  /** No entry: delete it. */
  write(key: string, entry: SettingsEntry | undefined): void
  clear(): void
  openInEditor(): void
}

export type SettingsStore = ReturnType<typeof createSettingsStore>

export function createSettingsStore(backend: SettingsBackend, passphrase: string) {
  function put(key: string, value: unknown, days?: number) {
    backend.write(key, { value, time: days === undefined ? null : Date.now() + days * DAY })
  }

  function get<T = unknown>(key: string): T | undefined {
    const entry = backend.read(key)
    if (entry?.time && entry.time < Date.now()) {
      backend.write(key, undefined)
      return undefined
    }
    return entry?.value as T | undefined
  }

  return {
    path: backend.path,
    put,
    get,
    remove: (key: string) => backend.write(key, undefined),
    clearAll: () => backend.clear(),
    openInEditor: () => backend.openInEditor(),

    putSecret(key: string, text = '', days?: number) {
      put(key, encodeURIComponent(encryptWithPassphrase(text, passphrase)), days)
    },

    /** A value that this passphrase does not open reads as nothing. */
    getSecret(key: string): string | undefined {
      const value = get<string>(key)
      if (!value) return undefined
      try {
        return decryptWithPassphrase(decodeURIComponent(value), passphrase)
      } catch {
        return undefined
      }
    },
  }
}
