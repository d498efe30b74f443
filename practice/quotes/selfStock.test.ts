/*
 * Starts one practice server for the whole run and checks the watch lists through real requests.
 * Four devices play the parts: two share an account, one has another account, and one never logs
 * in. The steps build on each other, since the uploads in the middle decide what later reads
 * expect.
 */
import { afterAll, beforeAll, expect, it } from 'vitest'
import { createDevice, encrypted, startPractice } from '../testClient'

const SERVICE = '/quotes-selfstock/api/v2'

let practice: Awaited<ReturnType<typeof startPractice>>
beforeAll(async () => void (practice = await startPractice()))
afterAll(() => practice.close())

it('keeps a watch list for each user, who must be logged in', async () => {
  // An empty account marks the device that is left out of the logins below.
  const deviceOf = (name: string, account = '') => ({ account, ...createDevice(practice.port, { name }) })
  const one = deviceOf('device-0', '800001')
  const again = deviceOf('device-1', '800001')
  const other = deviceOf('device-2', '800014')
  const stranger = deviceOf('device-3')
  for (const device of [one, again, other])
    await device.post('/lumo-desk/api/user/login-security-account/v1', {
      account: device.account,
      password: encrypted('practice1'),
    })

  // Logged in but without an upload yet: this has a code of its own, unlike the 300101 of somebody
  // who is not logged in.
  expect((await one.get(`${SERVICE}/getgroup`)).code).toBe(806907)
  const group = [{ gid: 0, gname: '全部', list: [{ market: 'hk', symbol: '00700', sort: 0 }] }]
  // Both uploads send version 0, yet the answers count 1 and 2: the service numbers them itself.
  for (const version of [1, 2])
    expect((await one.post(`${SERVICE}/setgroup`, { version: 0, group })).data).toEqual({ version })
  // An upload without a group is refused and must leave the list alone, as the next line still
  // finds version 2 from the second device.
  expect((await one.post(`${SERVICE}/setgroup`, {})).code).not.toBe(0)
  expect((await again.get(`${SERVICE}/getgroup`)).data).toEqual({ version: 2, sortflag: 0, group })
  expect((await other.get(`${SERVICE}/getgroup`)).code).toBe(806907)

  // The hosted edition shows its quote token only.
  const { data: user } = await other.get('/lumo-desk/api/user/get-current-user/v1', { activateToken: true })
  const address = `http://127.0.0.1:${practice.port}${SERVICE}/getgroup`
  // A bare fetch carries no login. Getting 806907 rather than 300101 shows that the token alone
  // was enough to know the user.
  const hosted = await fetch(address, { headers: { 'X-QuotesToken': user.userQuotaInfo } })
  expect((await hosted.json()).code).toBe(806907)

  const news = '/news-relatedwithstock/api/v1/query/selfselectnewsbylang'
  const { news_list: page } = (await one.get(news, { pageSize: 5 })).data
  // The last article of the first page is the mark for the next one. Ten different ids from two
  // pages of five mean that none came twice.
  const { news_list: next } = (await one.get(news, { pageSize: 5, articleId: page[4].newsid })).data
  expect(new Set([...page, ...next].map(({ newsid }) => newsid)).size).toBe(10)

  expect((await stranger.get(`${SERVICE}/getgroup`)).code).toBe(300101)
  expect((await stranger.post(`${SERVICE}/setgroup`, { group: [] })).code).toBe(300101)
})
