import { expect, it, vi } from 'vitest'
import { $settingsStore } from '../../core/settings'

const phone = { areaCode: '852', phone: '60000001', pwd: 'a', nickname: 'Chan' }

/** As a window that has just opened. */
async function aWindow() {
  vi.resetModules()
  return import('./savedAccounts')
}

it('remembers accounts of both kinds, each once and unreadable on disk', async () => {
  const { saveCachedAccount } = await aWindow()
  saveCachedAccount(phone)
  saveCachedAccount({ ...phone, areaCode: '86', pwd: 'secret-b' })
  saveCachedAccount({ accountNumber: '60000001', pwd: '', nickname: 'Chan' }, false)
  expect($settingsStore.get('ORDINARY-USER')).not.toMatch(/secret-b|60000001|Chan/)

  const { getCachedAccounts } = await aWindow()
  expect(getCachedAccounts()).toEqual([{ ...phone, by: '', accountNumber: '', pwd: 'secret-b' }])
  expect(getCachedAccounts(false)).toMatchObject([
    { by: 'accountNumber', accountNumber: '60000001', pwd: '' },
  ])
})

it('skips an account that cannot be read', async () => {
  const { saveCachedAccount } = await aWindow()
  saveCachedAccount({ ...phone, phone: '60000002' })
  const [first, ...others] = JSON.parse($settingsStore.get<string>('ORDINARY-USER')!)
  $settingsStore.put('ORDINARY-USER', JSON.stringify([{ ...first, pwd: 'damaged' }, ...others]))
  vi.spyOn(console, 'error').mockReturnValue()

  const { getCachedAccounts } = await aWindow()
  expect(getCachedAccounts().map(({ phone }) => phone)).toEqual(['60000002'])
})
