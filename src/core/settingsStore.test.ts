import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { createSettingsStore, type SettingsEntry } from './settingsStore'

const DAY = 86_400_000

function aStore(entries: Record<string, SettingsEntry> = {}) {
  const file = new Map(Object.entries(entries))
  const store = createSettingsStore(
    {
      path: '',
      read: (key) => file.get(key),
      write: (key, entry) => (entry ? file.set(key, entry) : file.delete(key)),
      clear: () => file.clear(),
      openInEditor: () => {},
    },
    'vault_qm7',
  )
  return { file, store }
}

describe('settings store', () => {
  beforeEach(() => void vi.useFakeTimers({ now: 1_700_000_000_000 }))
  afterEach(() => void vi.useRealTimers())

  it('keeps an entry until it expires, then deletes it', () => {
    const { file, store } = aStore()
    store.put('zoomFactor', 1.5)
    store.put('tip', 1, 1)
    expect(file.get('zoomFactor')).toEqual({ value: 1.5, time: null })

    vi.advanceTimersByTime(DAY)
    expect(store.get('tip')).toBe(1)
    vi.advanceTimersByTime(1)
    expect(store.get('tip')).toBeUndefined()
    expect(file.has('tip')).toBe(false)
    expect(store.get('zoomFactor')).toBe(1.5)
  })

  it('reads the secrets of existing files and writes each with a salt of its own', () => {
    const { file, store } = aStore({
      'secret-auth': { value: 'U2FsdGVkX18BAgMEBQYHCH93z3N3%2FkDMTUf92dpzF8A%3D', time: null },
    })
    expect(store.getSecret('secret-auth')).toBe('tok-1')

    store.putSecret('secret-auth', 'abc')
    const first = file.get('secret-auth')
    store.putSecret('secret-auth', 'abc')
    expect(file.get('secret-auth')).not.toEqual(first)
    expect(store.getSecret('secret-auth')).toBe('abc')
  })

  it.each(['', 'no cipher text', '%', 'U2FsdGVkX18BAgMEBQYHCA%3D%3D'])(
    'reads an unreadable secret as nothing: %j',
    (value) => {
      const { store } = aStore({ 'secret-auth': { value, time: null } })
      expect(store.getSecret('secret-auth')).toBeUndefined()
    },
  )
})
