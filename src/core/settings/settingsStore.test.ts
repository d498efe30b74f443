import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import type { SettingsEntry } from '../platform/settingsBackend'
import { createSettingsStore } from './settingsStore'
import type { SettingName } from './storedSettings'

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
    store.put('Version_Dialog_Times', 1, { days: 1 })
    expect(file.get('zoomFactor')).toEqual({ value: 1.5, time: null })

    vi.advanceTimersByTime(DAY)
    expect(store.get('Version_Dialog_Times')).toBe(1)
    vi.advanceTimersByTime(1)
    expect(store.get('Version_Dialog_Times')).toBe(0)
    expect(file.has('Version_Dialog_Times')).toBe(false)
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

  it.each<[SettingName, unknown, unknown]>([
    ['common-quantity', '{"us":[100,-1,null]}', { us: [100, null, null] }],
    ['recentView', { hk00700: 1 }, []],
    ['recentView', [null, 'hk00700', 7], ['hk00700']],
    ['login', { id: 'l-1', uuid: 'nobody' }, undefined],
    ['fucCfgData', null, undefined],
    ['fucCfgData', { function: { ipo_us: 1 } }, { function: { ipo_us: true }, extendData: {} }],
    ['indicatorSetting1', { MA: [5, null, 20], SAR: [4, 2, 20] }, { SAR: [4, 2, 20] }],
    ['settingsStatus', '{"serverTimeShow":"no"}', {}],
    ['closeToSkipTaskar', '1', 1],
    ['langType', 3, '3'],
    ['skinType', 'plaid', undefined],
  ])('reads %s, stored as %j, as %j', (name, value, expected) => {
    const { store } = aStore({ [name]: { value, time: null } })
    expect(store.get(name)).toEqual(expected)
  })

  it.each(['', 'no cipher text', '%', 'U2FsdGVkX18BAgMEBQYHCA%3D%3D'])(
    'reads an unreadable secret as nothing: %j',
    (value) => {
      const { store } = aStore({ 'secret-auth': { value, time: null } })
      expect(store.getSecret('secret-auth')).toBeUndefined()
    },
  )
})
