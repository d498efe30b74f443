import { afterEach, expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import buildSettings from '../../../settings/practice.json'
import type { SettingsEntry } from '../platform/settingsBackend'
import type { ShellHost, ShellStart } from '../platform/shellApi'

afterEach(() => delete window.shellHost)

it('follows the settings file that the shell keeps', async () => {
  const written: [string, SettingsEntry | undefined][] = []
  let tell: Parameters<ShellHost['onSetting']>[0] = () => {}
  const start: Partial<ShellStart> = {
    build: buildSettings as ShellStart['build'],
    settings: { langType: { value: '3', time: null }, areaCode: { value: 1, time: 1 } },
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
  expect($settingsStore.get('areaCode')).toBeUndefined()
  expect(written.splice(0)).toEqual([['areaCode', undefined]])

  const list = reactive(['hk00700'])
  $settingsStore.put('recentView', list)
  list.push('not saved')
  expect($settingsStore.get('recentView')).toEqual(['hk00700'])
  expect(written).toEqual([['recentView', { value: ['hk00700'], time: null }]])

  // Another window's write came first in the shell, this window's stands.
  tell('recentView', { value: ['us00001'], time: null }, false)
  tell('recentView', { value: ['hk00700'], time: null }, true)
  expect($settingsStore.get('recentView')).toEqual(['hk00700'])

  tell('langType', { value: '1', time: null }, false)
  tell('recentView', undefined, false)
  expect([$settingsStore.get('langType'), $settingsStore.get('recentView')]).toEqual(['1', []])
})
