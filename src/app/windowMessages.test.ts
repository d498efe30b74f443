import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { $bus } from '../core/bus'
import { answerHotKeys } from '../core/hotKeys/answerHotKeys'
import { storeFinishedToken } from '../core/loginToken'
import { $settingsStore } from '../core/settings'
import { storeLogin } from '../core/storedLogin'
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
  answerHotKeys({ SHORTCUT_KLINE_CYCLE: () => pressed++ }, () => document.body)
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

it('acts for the login that it has begun with, and for no other', () => {
  const reload = vi.spyOn(location, 'reload').mockReturnValue()
  const tell = (key: string) => window.dispatchEvent(new StorageEvent('storage', { key: `settings.${key}` }))
  $bus.uuid = '77'
  storeFinishedToken('token')
  $settingsStore.putSecret('secret-auth', 'the next token of the same login')
  tell('secret-auth')
  expect(reload).not.toHaveBeenCalled()

  storeLogin({ id: 'another login', uuid: '77' })
  tell('login')
  expect(reload).toHaveBeenCalledOnce()
  $settingsStore.remove('secret-auth')
  tell('secret-auth')
  expect(reload).toHaveBeenCalledTimes(2)
})
