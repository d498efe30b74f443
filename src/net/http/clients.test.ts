import type { InternalAxiosRequestConfig } from 'axios'
import { expect, it, vi } from 'vitest'
import { $bus } from '../../core/session/bus'
import { $env } from '../../core/environment/env'
import { brokerHttp, qdHttp } from './clients'
import type { HeaderRecord } from './commonHeaders'
import { headerDigest } from './headerDigest'
import type { HttpClient } from './httpClient'

vi.mock(import('../../core/environment/env'), async (original) => {
  const module = await original()
  return { ...module, $env: { ...module.$env } }
})

/** The request as it would leave. */
async function requestOf(client: HttpClient, headers: HeaderRecord = {}) {
  const adapter = async (config: InternalAxiosRequestConfig) => ({
    data: { code: 0, data: { ...config, headers: config.headers.toJSON() } },
    status: 200,
    statusText: '',
    headers: {},
    config,
  })
  return client.get<
    object,
    { baseURL: string; url: string; withCredentials?: boolean; headers: HeaderRecord }
  >('/x')({}, { headers, adapter })
}

it('digests the signed headers in their order', () => {
  const headers = { 'X-Ver': '1.7.0', 'X-Type': 26, 'X-Lang': '2', 'X-Dev-Id': 'dev', 'X-Dt': 'pc_h5' }
  expect(headerDigest({ ...headers, 'X-Time': 1_700_000_000_000, 'X-Trans-Id': 'a-b' })).toBe(
    '8bb1b310e7cd1488e598132a885c7bba',
  )
})

it('sends the quote-data service a digest from version 1.7.0 on', async () => {
  $bus.userQuotaInfo = ''
  const { headers } = await requestOf(qdHttp)
  expect(headers).toMatchObject({ 'X-QuotesToken': '' })
  expect(headers).not.toHaveProperty('X-Token')

  const { headers: signed } = await requestOf(qdHttp, { 'X-Ver': '1.10.0' })
  expect(signed['X-Token']).toBe(headerDigest(signed))
})

it('asks the broker of the application type that the request names, else of that of the session', async () => {
  $bus.appType = 68
  const hosts = [$bus.jyBrokerHost, $env.jyBrokerHost]
  expect(new Set(hosts).size).toBe(2)

  const own = await requestOf(brokerHttp)
  expect(own).toMatchObject({ baseURL: hosts[0], url: '/lumo-desk/x', withCredentials: true })
  expect(own.headers).toMatchObject({ 'X-Net': '', 'X-Dev-Name': 'PC' })
  expect(own.headers).not.toHaveProperty('X-Zv-User-Token')
  for (const type of ['68', $env.appType])
    expect(await requestOf(brokerHttp, { 'X-Type': type })).toMatchObject({ baseURL: hosts[1] })
  $bus.appType = $env.appType
  expect(await requestOf(brokerHttp, { 'X-Type': 68 })).toMatchObject({ baseURL: hosts[0] })
})

it('shows the broker the tokens of the page that hosts the edition quelvar', async () => {
  Object.assign($env, { isQuelvar: true })
  Object.assign($bus, { zvUserToken: 'user', zvTradeToken: 'trade' })
  expect((await requestOf(brokerHttp)).headers).toMatchObject({
    'X-Zv-User-Token': 'user',
    'X-Zv-Trade-Token': 'zvglobal.sess=trade',
  })
})
