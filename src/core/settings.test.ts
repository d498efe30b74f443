import { afterEach, expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import buildSettings from '../../settings/practice.json'
import type { SettingsEntry } from './settingsStore'
import type { ShellHost, ShellStart } from './shellApi'

afterEach(() => delete window.shellHost)

it('follows the settings file that the shell keeps', async () => {
  const written: [string, SettingsEntry | undefined][] = []
  let tell: Parameters<ShellHost['onSetting']>[0] = () => {}
  const start: Partial<ShellStart> = {
    build: buildSettings as ShellStart['build'],
    settings: { langType: { value: '3', time: null }, tip: { value: 1, time: 1 } },
    settingsPath: '/home/user/settings.json',
  }
  const shell: Partial<ShellHost> = {
    start: async () => start as ShellStart,
    onSetting: (listener) => ((tell = listener), () => {}),
    writeSetting: (key, entry) => void written.push([key, structuredClone(entry)]),
  }
  window.shellHost = shell as ShellHost
  vi.resetModules()
  const { $settingsStore } = await import('./settings')

  expect($settingsStore.path).toBe('/home/user/settings.json')
  expect($settingsStore.get('langType')).toBe('3')
  expect($settingsStore.get('tip')).toBeUndefined()
  expect(written.splice(0)).toEqual([['tip', undefined]])

  const list = reactive(['hk00700'])
  $settingsStore.put('list', list)
  list.push('not saved')
  expect($settingsStore.get('list')).toEqual(['hk00700'])
  expect(written).toEqual([['list', { value: ['hk00700'], time: null }]])

  // Another window's write came first in the shell, this window's stands.
  tell('list', { value: ['us00001'], time: null }, false)
  tell('list', { value: ['hk00700'], time: null }, true)
  expect($settingsStore.get('list')).toEqual(['hk00700'])

  tell('langType', { value: '1', time: null }, false)
  tell('list', undefined, false)
  expect([$settingsStore.get('langType'), $settingsStore.get('list')]).toEqual(['1', undefined])
})
