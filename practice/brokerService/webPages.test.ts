/*
 * Starts the practice server and follows a login from a device to the broker's web pages over
 * HTTP. The device logs in, fetches a key and opens the redirect address; the cookie in that reply
 * then opens the page itself.
 */
import axios from 'axios'
import { afterAll, beforeAll, expect, it } from 'vitest'
import { createDevice, encrypted, startPractice } from '../testClient'

let practice: Awaited<ReturnType<typeof startPractice>>
// Vitest would take a function returned here for a teardown, so void drops the value.
beforeAll(async () => void (practice = await startPractice()))
afterAll(() => practice.close())

function open(address: string, cookie = '') {
  const { host, pathname, search } = new URL(address)
  const headers = { Host: host, Cookie: cookie }
  const url = `http://127.0.0.1:${practice.port}${pathname}${search}`
  // Redirects and errors must come back as plain replies, since the test reads their status and
  // headers.
  return axios.get(url, { headers, maxRedirects: 0, validateStatus: null })
}

it('turns a key into the login of a page, once, and goes on only to pages of the broker', async () => {
  const device = createDevice(practice.port)
  const login = { account: '800001', password: encrypted('practice1') }
  await device.post('/lumo-desk/api/user/login-security-account/v1', login)
  const site = `http://h5-valtish.localhost:${practice.port}`
  const handOver = async (target: string) => {
    const { data: tokenKey } = await device.get('/lumo-desk/api/user/get-token-key/v1')
    return `${site}/hqzx/redirect/token-key.html?${new URLSearchParams({ tokenKey, targetUrl: target })}`
  }

  // The raw tag checks two things: the redirect carries it percent-encoded, and the page shows it
  // escaped.
  const page = `${site}/transaction/quotes.html?<b>=1`
  const address = await handOver(page)
  const followed = await open(address)
  expect(followed.headers.location).toBe(new URL(page).href)
  const cookieOf = (reply: typeof followed) => reply.headers['set-cookie']![0]!.split(';')[0]
  const { data: shown } = await open(page, cookieOf(followed))
  expect(shown).toContain('80000101')
  expect(shown).not.toContain('<b>')

  // The second use of the key still redirects, but its cookie names nobody.
  const again = await open(address)
  expect((await open(page, cookieOf(again))).data).not.toContain('80000101')
  for (const target of ['https://elsewhere.example/', 'javascript:alert(1)', 'page.html'])
    expect(await open(await handOver(target))).toMatchObject({ status: 400 })
})
