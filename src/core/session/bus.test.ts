import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'

/** A window that opens with these settings. */
async function openWindow(stored: Record<string, unknown> = {}, token = 'tok-1') {
  for (const [name, value] of Object.entries(stored))
    localStorage.setItem(`settings.${name}`, JSON.stringify({ value, time: null }))
  vi.resetModules()
  const { $settingsStore } = await import('../settings/settings')
  $settingsStore.putSecret('secret-auth', token)
  const { $bus } = await import('./bus')
  return { $bus, $settingsStore }
}

beforeEach(() => void vi.spyOn(location, 'replace').mockImplementation(() => {}))
afterEach(() => {
  vi.restoreAllMocks()
  localStorage.clear()
})

it('starts logged in, and ends the session with all that belonged to the user', async () => {
  const { $bus, $settingsStore } = await openWindow({
    appType: 68,
    login: { id: 'l-1', uuid: '7' },
    userInfoAggregation: 'the record',
    'selfStock-7': 'his watch list',
    stockColor: 1,
  })
  expect($bus).toMatchObject({ isLogin: true, token: 'tok-1', uuid: '7', appType: 68 })

  Object.assign($bus, { fundAccount: '1', appType: 45, tradeUnlockTime: 15 })
  $bus.accountStatusInfoList = [{ fundAccount: '1' }]
  expect($bus.currentAccount).toEqual({ fundAccount: '1' })

  $bus.clearUserInfo()
  expect($bus).toMatchObject({
    isLogin: false,
    uuid: '',
    currentAccount: undefined,
    accountStatusInfoList: [],
    appType: 68,
    tradeUnlockTime: 15,
  })
  expect($settingsStore.getSecret('secret-auth')).toBeUndefined()
  expect($settingsStore.get('userInfoAggregation')).toBeUndefined()
  expect($settingsStore.get('selfStock', '7')).toBeUndefined()
  expect($settingsStore.get('stockColor')).toBe(1)
  expect(location.replace).toHaveBeenCalledWith(expect.stringMatching(/^\/\?r=[\da-z]+#\/login$/))
})

it('derives flags and hosts from what the servers sent', async () => {
  const { $bus } = await openWindow()
  $bus.extendStatusBit = 1024
  $bus.needBcanCodeBit = 2
  expect($bus).toMatchObject({
    skipUsStockMarketStatement: 1,
    isConfirmedBcanCode: 0,
    ignoreNightConfirm: 0,
    isNeedBcanCode: 1,
  })

  expect($bus.greyMarket).toBe(100)
  $bus.fucCfgData.function = { stock_grey_quote_huili: true, stock_grey_quote_futu: true }
  expect($bus.greyMarket).toBe(1)

  const own = $bus.h5Host
  $bus.appType = 68
  expect($bus.h5Host).not.toBe(own)
})

it('keeps settings for each user', async () => {
  const { $bus, $settingsStore } = await openWindow()
  $bus.putStorage('kLineDrag', 'a')
  $bus.uuid = '7'
  expect($bus.getStorage('kLineDrag')).toBeUndefined()
  $bus.putStorage('kLineDrag', 'b')
  expect(['', '7'].map((user) => $settingsStore.get('kLineDrag', user))).toEqual(['a', 'b'])
  $bus.removeStorage('kLineDrag')
  expect($bus.getStorage('kLineDrag')).toBeUndefined()
})

it('gives the first who logs in what an older version kept for all, and asks him about his orders', async () => {
  const stored = {
    login: { id: 'l-1', uuid: '6' }, // he has left, and only his token was taken away
    'common-quantity': '{"hk":[500]}',
    settings_trade: '{"submitOrderConfirm":false,"cancelOrderConfirm":false}',
  }
  const { $bus } = await openWindow(stored, '')
  const quantitiesOf = (user: string) => {
    $bus.uuid = user
    return $bus.getStorage('common-quantity').hk
  }
  expect(['', '7', '8', '7'].map(quantitiesOf)).toEqual([undefined, [500], undefined, [500]])
  expect($bus.getStorage('settings_trade')).toEqual({})
})

it('reports a new quote token, and remembers lost quote rights', async () => {
  const { $bus, $settingsStore } = await openWindow()
  const tokens: string[] = []
  $bus.$on('userQuotaInfoChange', (token) => tokens.push(token))
  $bus.userQuotaInfo = 'q-1'
  $bus.zvQuoteKicked = true
  await nextTick()
  expect(tokens).toEqual(['q-1'])
  expect($settingsStore.get('zvQuoteKicked')).toBe(1)
})

it('calls handlers in order, each registration once, whatever one of them does', async () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {})
  const { $bus } = await openWindow()
  const seen: string[] = []
  const note = (id: string) => void seen.push(`note ${id}`)
  const fail = () => {
    throw new Error('broken screen')
  }
  $bus.$on('force-update-optional', fail)
  $bus.$on('force-update-optional', note)
  $bus.$on('force-update-optional', note)
  $bus.$off('force-update-optional', note)
  $bus.$on('force-update-optional', (id) => seen.push(id))
  $bus.$emit('force-update-optional', 'hk00700')
  expect(seen).toEqual(['note hk00700', 'hk00700'])
  expect(log).toHaveBeenCalledOnce()

  $bus.$off('force-update-optional')
  $bus.$emit('force-update-optional', 'hk00001')
  expect(seen).toHaveLength(2)
})
