import { createPinia, setActivePinia } from 'pinia'
import { expect, it, vi } from 'vitest'
import { $bus } from '../core/session/bus'
import { storeFinishedToken } from '../core/session/loginToken'
import { $settingsStore } from '../core/settings/settings'
import { storeLogin } from '../core/settings/storedLogin'
import { listenToWindows } from './windowMessages'

setActivePinia(createPinia())
listenToWindows()

/** As another page does when it stores a setting. */
const tell = (key: string) => window.dispatchEvent(new StorageEvent('storage', { key: `settings.${key}` }))

it('recolours prices as soon as another window has stored how', () => {
  $settingsStore.put('stockColor', 1)
  tell('stockColor')
  expect(document.body.getAttribute('stock-color')).toBe('greenUp-redDown')
})

it('listens to its own pages, and to nobody else', () => {
  const send = (data: unknown, origin = location.origin) =>
    window.dispatchEvent(new MessageEvent('message', { data, origin }))
  send({ action: 'tradePasswordSet' }, 'http://elsewhere.test')
  expect($bus.tradePassword).toBe(false)
  send({ action: 'tradePasswordSet' })
  expect($bus.tradePassword).toBe(true)
  expect(() => send(null)).not.toThrow()
})

it('acts for the login that it has begun with, and for no other', () => {
  const reload = vi.spyOn(location, 'reload').mockReturnValue()
  $bus.uuid = '77'
  storeFinishedToken('token')
  $settingsStore.putSecret('secret-auth', 'the next token of the same login')
  tell('secret-auth')
  expect(reload).not.toHaveBeenCalled()

  storeLogin({ id: 'another login', uuid: '77' })
  tell('login')
  tell('secret-auth')
  expect(reload).toHaveBeenCalledOnce()

  document.body.inert = false // the page has come anew
  reload.mockClear()
  $settingsStore.clearAll()
  window.dispatchEvent(new StorageEvent('storage', { key: null }))
  expect(reload).toHaveBeenCalled()
})
