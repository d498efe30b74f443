import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { configApi } from '../calls/configApi'
import { getCosObjectUrl } from './cosObjectUrl'
import { tradeApi } from '../trade/tradeApi'

const STORE = 'ap-one.store.localhost:8400'
/** Under the key of the practice settings: "key-1" and "token-1". */
const credentials = btoa(
  JSON.stringify({
    tmpSecretId: 'id-1',
    tmpSecretKey: 'YyPTi266ZAEdhEOPIeyiAg==',
    sessionToken: 'X53+ZCSWPfl8ErXt2ndYSA==',
    expiredTime: 1_700_003_600,
  }),
)

const askBroker = vi.spyOn(tradeApi, 'getFileCredApp')
const askPlatform = vi.spyOn(configApi, 'configGetFileCredApp')

beforeEach(() => {
  vi.useFakeTimers({ now: 1_700_000_000_000 })
  askBroker.mockReset().mockResolvedValue(credentials)
  askPlatform.mockReset().mockResolvedValue(credentials)
})
afterEach(() => void vi.useRealTimers())

it('signs the address of a document for as long as its credentials are good', async () => {
  const url = await getCosObjectUrl(encodeURIComponent(`http://docs-1.cos.${STORE}/docs/Risk 风险.pdf`))

  expect(askBroker).toHaveBeenCalledWith({
    bucket: 'docs-1',
    region: 'ap-one',
    fileName: '/docs/Risk 风险.pdf',
  })
  const { origin, pathname, searchParams } = new URL(url!)
  expect(decodeURIComponent(origin + pathname)).toBe(`http://docs-1.cos.${STORE}/docs/Risk 风险.pdf`)
  expect(Object.fromEntries(searchParams)).toEqual({
    'q-sign-algorithm': 'sha1',
    'q-ak': 'id-1',
    'q-sign-time': '1700000000;1700003600',
    'q-key-time': '1700000000;1700003600',
    'q-header-list': '',
    'q-url-param-list': '',
    'q-signature': 'd09d77e5b8e98ad2581759b5b956dc6b21e0d988',
    'x-cos-security-token': 'token-1',
  })
})

it.each([
  { bucket: 'web-static-lumo-uat-1', service: 'platform' },
  { bucket: 'web-lumo-1', service: 'platform' },
  { bucket: 'web-valtish-1', service: 'broker' },
])('asks the $service for credentials to $bucket', async ({ bucket, service }) => {
  await getCosObjectUrl(`http://${bucket}.cos.${STORE}/a`)
  expect(askPlatform).toHaveBeenCalledTimes(service === 'platform' ? 1 : 0)
  expect(askBroker).toHaveBeenCalledTimes(service === 'broker' ? 1 : 0)
})

it('needs no credentials for a plain address, nor for none', async () => {
  await expect(getCosObjectUrl('')).resolves.toBeUndefined()
  await expect(getCosObjectUrl(`http://docs-1.cos.${STORE}/a%20b%3F`, false)).resolves.toBe(
    `http://docs-1.cos.${STORE}/a%20b%3F`,
  )
  expect(askBroker).not.toHaveBeenCalled()
})

it('fails on an address elsewhere, on refusal, and on credentials that it cannot read', async () => {
  await expect(getCosObjectUrl(`http://evil.example/x.cos.${STORE}/a`)).rejects.toThrow('object store')
  expect(askBroker).not.toHaveBeenCalled()

  const refusal = { code: 1, msg: 'no' }
  askBroker.mockRejectedValueOnce(refusal)
  await expect(getCosObjectUrl(`http://docs-1.cos.${STORE}/a`)).rejects.toBe(refusal)

  const log = vi.spyOn(console, 'log').mockImplementation(() => {})
  askBroker.mockResolvedValueOnce(btoa('{}'))
  await expect(getCosObjectUrl(`http://docs-1.cos.${STORE}/a`)).rejects.toThrow()
  expect(log).toHaveBeenCalledWith('解密失败')
})
