import { decryptWithPassphrase, encryptWithPassphrase } from '../cipher'
import type { SettingsBackend } from '../platform/settingsBackend'
import { storedSettings, type ReadSetting, type SettingName, type SettingValue } from './storedSettings'

const DAY = 86_400_000

type SecretName = 'secret-auth' | 'userInfoAggregation'

export type SettingsStore = ReturnType<typeof createSettingsStore>

/** `storedSettings` names all that can be kept here. What belongs to one user alone is kept under his id too. */
export function createSettingsStore(backend: SettingsBackend, passphrase: string) {
  const keyOf = (name: string, user?: string) => (user === undefined ? name : `${name}-${user}`)

  function write(key: string, value: unknown, days?: number) {
    backend.write(key, { value, time: days === undefined ? null : Date.now() + days * DAY })
  }

  function read(key: string): unknown {
    const entry = backend.read(key)
    if (entry?.time && entry.time < Date.now()) {
      backend.write(key, undefined)
      return undefined
    }
    return entry?.value
  }

  function put<Name extends SettingName>(
    name: Name,
    value: SettingValue<Name>,
    { days, user }: { days?: number; user?: string } = {},
  ) {
    const { write: form } = storedSettings[name] as { write?(value: unknown): unknown }
    write(keyOf(name, user), form ? form(value) : value, days)
  }

  function get<Name extends SettingName>(name: Name, user?: string): ReadSetting<Name> {
    const { check, fallback } = storedSettings[name]
    return (check(read(keyOf(name, user))) ?? fallback) as ReadSetting<Name>
  }

  return {
    path: backend.path,
    put,
    get,
    remove: (name: string, user?: string) => backend.write(keyOf(name, user), undefined),
    /** What all users have shared is this one's from now on. */
    handOver(name: SettingName, user: string) {
      const entry = backend.read(name)
      if (!entry) return
      backend.write(keyOf(name, user), entry)
      backend.write(name, undefined)
    },
    clearAll: () => backend.clear(),
    openInEditor: () => backend.openInEditor(),

    putSecret(name: SecretName, text = '') {
      put(name, encodeURIComponent(encryptWithPassphrase(text, passphrase)))
    },

    /** A value that this passphrase does not open reads as nothing. */
    getSecret(name: SecretName): string | undefined {
      const value = get(name)
      if (!value) return undefined
      try {
        return decryptWithPassphrase(decodeURIComponent(value), passphrase)
      } catch {
        return undefined
      }
    },
  }
}
