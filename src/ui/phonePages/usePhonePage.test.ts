import { effectScope, nextTick, reactive } from 'vue'
import { afterEach, expect, it, vi } from 'vitest'
import { $bus } from '../../core/session/bus'
import { $env } from '../../core/environment/env'
import { usePhonePage, type PhonePage } from './usePhonePage'

function open(part: Partial<PhonePage>, getTokenKey = vi.fn(async () => 'key')) {
  const scope = effectScope()
  const page = reactive({
    url: '/help?x=1#/a',
    needLogin: true,
    thirdUrl: false,
    ...part,
  })
  const view = scope.run(() => usePhonePage(page, { hasUserAgent: true, getTokenKey }))!
  return { ...view, page, getTokenKey, close: () => scope.stop() }
}

const handedOver = (key: string, path: string) =>
  `${$env.h5Host}/hqzx/redirect/token-key.html?tokenKey=${key}&targetUrl=${encodeURIComponent($bus.h5Host + path)}`

afterEach(() => void (document.body.innerHTML = ''))

it('hands the login to the broker, with a new key for each opening', async () => {
  let keys = 0
  const getKey = vi.fn(async () => `key${++keys}`)
  for (const key of ['key1', 'key2']) {
    const { address } = open({}, getKey)
    await vi.waitFor(() => expect(address.value).toBe(handedOver(key, '/help?x=1#/a')))
  }
})

it.each([
  ['without login', { needLogin: false }, `${$bus.h5Host}/help?x=1#/a`],
  ['on another site', { url: 'https://other.example/a?b=c', thirdUrl: true }, 'https://other.example/a?b=c'],
  [
    'below the broker, whatever the path',
    { url: '.other.example/', needLogin: false },
    `${$bus.h5Host}/.other.example/`,
  ],
])('opens a page %s', async (_, part, expected) => {
  const { address, getTokenKey } = open(part)
  await vi.waitFor(() => expect(address.value).toBe(expected))
  expect(getTokenKey).not.toHaveBeenCalled()
})

it('opens without login when no key can be had, says so only to who still waits, and can try again', async () => {
  const refuse = async () => Promise.reject(new Error('refused'))
  open({}, vi.fn(refuse)).close()
  await new Promise((resolve) => setTimeout(resolve))
  expect(document.body.textContent).toBe('')

  const {
    address,
    isUnknown,
    open: openAgain,
  } = open({}, vi.fn(async () => 'key').mockImplementationOnce(refuse))
  await vi.waitFor(() => expect(address.value).toBe(`${$bus.h5Host}/help?x=1#/a`))
  expect(document.body.textContent).toContain('獲取登錄狀態失敗')
  expect(isUnknown.value).toBe(true)
  await openAgain()
  expect(address.value).toBe(handedOver('key', '/help?x=1#/a'))
  expect(isUnknown.value).toBe(false)
})

it('names the account to the broker, not to other sites', () => {
  const { userAgent, page } = open({})
  expect(userAgent.value).toMatch(/ appType\/26 langType\/2 platform\/mq-pc fundAccount\/$/)
  page.thirdUrl = true
  expect(userAgent.value).toMatch(/ platform\/mq-pc$/)
})

it('follows the address while it is shown', async () => {
  const { page, address } = open({})
  await vi.waitFor(() => expect(address.value).toContain('tokenKey'))
  page.url = '/next'
  await nextTick()
  expect(address.value).toBe(`${$bus.h5Host}/next`)
})

it('tells an inner frame of its surroundings by the address', async () => {
  const page = { url: '/help#/a', needLogin: false }
  const { address } = effectScope().run(() => usePhonePage(page, { hasUserAgent: false }))!
  await vi.waitFor(() =>
    expect(address.value).toBe(`${$bus.h5Host}/help?appType=26&langType=2&platform=mq-pc&fundAccount=#/a`),
  )
})
