import { beforeEach, expect, it, vi } from 'vitest'
import { $settingsStore } from '../../core/settings/settings'

const phone = { areaCode: '852', phone: '60000001', pwd: 'a', nickname: 'Chan' }
const account = { by: 'accountNumber', accountNumber: '60000001', pwd: '', nickname: 'Chan' } as const

/** As a window that has just opened. */
async function aWindow() {
  vi.resetModules()
  return import('./savedAccounts')
}

beforeEach(() => $settingsStore.remove('ORDINARY-USER'))

it('remembers accounts of both kinds, each once and unreadable on disk', async () => {
  const { saveLoginAccount } = await aWindow()
  saveLoginAccount(phone)
  saveLoginAccount({ ...phone, areaCode: '86', pwd: 'secret-b' })
  saveLoginAccount(account)
  expect($settingsStore.get('ORDINARY-USER')).not.toMatch(/secret-b|60000001|Chan/)

  const { getCachedAccounts, deleteLoginAccount } = await aWindow()
  expect(getCachedAccounts()).toEqual([{ ...phone, by: '', accountNumber: '', pwd: 'secret-b' }])
  expect(getCachedAccounts(false)).toMatchObject([account])

  deleteLoginAccount(getCachedAccounts()[0]!)
  const afterwards = await aWindow()
  expect(afterwards.getCachedAccounts()).toEqual([])
  expect(afterwards.getCachedAccounts(false)).toHaveLength(1)
})

it('keeps what several tabs remember', async () => {
  const tabs = [await aWindow(), await aWindow()]
  tabs.forEach(({ saveLoginAccount }, i) => saveLoginAccount({ ...phone, phone: `6000000${i}` }))
  expect(tabs[1]!.getCachedAccounts()).toHaveLength(2)
  tabs[0]!.deleteLoginAccount({ ...phone, phone: '60000000' })
  expect((await aWindow()).getCachedAccounts()).toMatchObject([{ phone: '60000001' }])
})

it('keeps no password in an edition that never fills one in', async () => {
  const { saveLoginAccount } = await aWindow()
  const { $env } = await import('../../core/environment/env')
  Object.assign($env.edition, { forgetsPasswords: true })
  saveLoginAccount(phone)
  expect((await aWindow()).getCachedAccounts()).toMatchObject([{ phone: '60000001', pwd: '' }])
})

it('skips an account that cannot be read, or a list', async () => {
  const { saveLoginAccount } = await aWindow()
  saveLoginAccount(phone)
  saveLoginAccount({ ...phone, phone: '60000002' })
  const stored = $settingsStore.get('ORDINARY-USER')!
  const [first, ...others] = JSON.parse(stored)
  vi.spyOn(console, 'error').mockReturnValue()

  $settingsStore.put('ORDINARY-USER', JSON.stringify([{ ...first, pwd: 'damaged' }, ...others]))
  expect((await aWindow()).getCachedAccounts()).toMatchObject([{ phone: '60000002' }])
  $settingsStore.put('ORDINARY-USER', stored.slice(1))
  expect((await aWindow()).getCachedAccounts()).toEqual([])
})
