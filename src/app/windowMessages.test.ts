import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it } from 'vitest'
import { $bus } from '../core/bus'
import { $settingsStore } from '../core/settings'
import { useNoticeStore } from '../core/store/notice'
import { listenToWindows } from './windowMessages'

setActivePinia(createPinia())
listenToWindows()

const send = (data: unknown, origin = location.origin) =>
  window.dispatchEvent(new MessageEvent('message', { data, origin }))

beforeEach(() => $settingsStore.put('stockColor', 1))

it('follows what its own pages ask for, and nobody else', () => {
  const newShortcutList = [{ label: '', val: 'f2', eventName: 'SHORTCUT_KLINE_CYCLE' }]
  let pressed = 0
  $bus.$on('SHORTCUT_KLINE_CYCLE', () => void pressed++)
  const press = () => document.dispatchEvent(new KeyboardEvent('keydown', { code: 'F2' }))

  for (const origin of ['http://elsewhere.test', location.origin]) {
    send({ action: 'roseFallColor' }, origin)
    send({ action: 'registerKeyBord', params: { newShortcutList, oldShortcutList: [] } }, origin)
    press()
    const isOwn = origin === location.origin
    expect(useNoticeStore().stockColor).toBe(isOwn ? 1 : 0)
    expect(document.body.getAttribute('stock-color')).toBe(isOwn ? 'greenUp-redDown' : null)
    expect(pressed).toBe(isOwn ? 1 : 0)
  }
  expect(() => send(null)).not.toThrow()
})
