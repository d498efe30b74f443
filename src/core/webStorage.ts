import { keysIn, storage } from './storage'

const DAY = 86_400_000

/** An entry as text: kind of the value, the value, and when it expires if it does. */
const FORM = /^([a-z]+)@([^@]*)(?:@(\d+))?$/

/** Typed entries with an expiry in the browser's storage, for diagnostics of the web build. Never throws. */
export function createWebStorage(storage: Storage) {
  function attempt<T>(work: () => T): T | undefined {
    try {
      return work()
    } catch (error) {
      console.error('---------->webStorage', error)
      return undefined
    }
  }

  return {
    put(key: string, value: unknown, days = 0) {
      attempt(() => {
        const text = typeof value === 'object' ? JSON.stringify(value) : String(value)
        const expiry = days ? `@${Date.now() + days * DAY}` : ''
        storage.setItem(key, `${typeof value}@${encodeURIComponent(text)}${expiry}`)
      })
    },

    get<T = unknown>(key: string): T | undefined {
      return attempt(() => {
        const [, kind, value, expiry] = FORM.exec(storage.getItem(key) ?? '') ?? []
        if (!kind) return undefined
        if (expiry && Number(expiry) < Date.now()) return void storage.removeItem(key)
        const text = decodeURIComponent(value)
        return ['number', 'boolean', 'object'].includes(kind) ? JSON.parse(text) : text
      })
    },

    remove: (key: string) => storage.removeItem(key),

    /** Deletes these entries alone: the settings of the web build live in the same storage. */
    clear() {
      for (const key of keysIn(storage)) if (FORM.test(storage.getItem(key) ?? '')) storage.removeItem(key)
    },
  }
}

export const webStorage = createWebStorage(storage)
