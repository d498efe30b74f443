import { expect, it } from 'vitest'
import settings from '../../../settings/practice.json'
import type { BuildSettings } from '../platform/buildSettings'
import { createEnv } from './env'

const hosts: BuildSettings['hosts'] = {
  ...settings.hosts,
  secure: true,
  domain: {
    pro: 'platform.test',
    uat: 'uat.test',
    own: { valtish: 'valtish.test', bellwin: 'bellwin.test' },
  },
  quelvar: { pro: ['quelvar.test'], uat: ['trial.quelvar.test'] },
}

interface Case {
  build?: Partial<BuildSettings>
  /** None: the desktop build. */
  host?: string
  search?: string
  stored?: Record<string, unknown>
  userAgent?: string
  envTarget?: string
}

function anEnv({ build, host, search = '', stored = {}, userAgent = '', envTarget }: Case = {}) {
  const kept = new Map(Object.entries(stored))
  const env = createEnv({
    build: { ...(settings as BuildSettings), hosts, ...build },
    shell: host ? undefined : { platform: 'darwin', machineId: 'f'.repeat(32), sysLangType: '1' },
    settings: {
      get: <T>(key: string) => kept.get(key) as T,
      put: (key, value) => void kept.set(key, value),
    },
    page: { host: host ?? '', protocol: host ? 'https:' : 'file:', search },
    userAgent,
    envTarget,
  })
  return { env, kept }
}

it.each<[string, Case, string, string, number | string]>([
  ['desktop', {}, 'pro', 'valtish', 26],
  ['desktop, alias', { build: { brokerCode: 'wendlock' } }, 'pro', 'norbe', 39],
  ['desktop, production', { envTarget: 'sit' }, 'pro', 'valtish', 26],
  ['desktop, acceptance', { build: { environment: 'uat' }, envTarget: 'sit' }, 'sit', 'valtish', 26],
  ['desktop, no such target', { build: { environment: 'uat' }, envTarget: 'x' }, 'uat', 'valtish', 26],
  ['pc-nobody-uat.uat.test', {}, 'uat', 'nobody', '23'],
  ['web-poltiva-dev.platform.test', {}, 'pro', 'poltiva', 28],
  ['pc-poltiva-sit.platform.test', {}, 'sit', 'corvane', 999],
  ['pc-any-uat.valtish.test', {}, 'uat', 'valtish', 26],
  ['pc-ferni.notvaltish.test', {}, 'pro', 'ferni', 94],
  ['quelvar.test', {}, 'pro', 'quelvar', 71],
  ['trial.quelvar.test', {}, 'uat', 'quelvar', 71],
])('knows environment and edition: %s', (place, options, name, brokerCode, appType) => {
  const host = place.startsWith('desktop') ? undefined : place
  expect(anEnv({ host, ...options }).env).toMatchObject({ name, brokerCode, appType })
})

it.each<[string, Case, string, string]>([
  ['own domain', {}, 'https://h5-brelvant.valtish.test', 'https://jy-brelvant.valtish.test'],
  [
    'own domain, acceptance',
    { build: { environment: 'uat' } },
    'https://h5-brelvant-uat.valtish.test',
    'https://jy-brelvant-uat.valtish.test',
  ],
  [
    'own domain, beside the page',
    { host: 'pc-bellwin-uat.bellwin.test' },
    'https://h5-brelvant-uat.bellwin.test',
    'https://jy-bellwin-uat.bellwin.test',
  ],
  [
    'under the platform for acceptance',
    { host: 'pc-bellwin-uat.uat.test' },
    'https://h5-bellwin-uat.uat.test',
    'https://jy-bellwin-uat.uat.test',
  ],
  [
    'under a domain that only looks like its own',
    { host: 'pc-bellwin-uat.notbellwin.test' },
    'https://h5-bellwin-uat.uat.test',
    'https://jy-bellwin-uat.uat.test',
  ],
  [
    'under the platform',
    { host: 'pc-valtish.platform.test' },
    'https://h5-valtish.platform.test',
    'https://jy-valtish.platform.test',
  ],
  [
    'under the platform, acceptance',
    { host: 'pc-ferni-uat.platform.test' },
    'https://h5-ferni-uat.uat.test',
    'https://jy-ferni-uat.uat.test',
  ],
  [
    'desktop of another edition',
    { build: { brokerCode: 'quelvar' } },
    'https://h5-quelvar.platform.test',
    'https://jy-brelvant.platform.test',
  ],
  [
    'addresses of its own',
    { build: { brokerCode: 'norbe' } },
    `https://${hosts.norbe.pages}`,
    `https://${hosts.norbe.broker}`,
  ],
])("finds the broker's hosts: %s", (_, options, h5Host, jyBrokerHost) => {
  expect(anEnv(options).env).toMatchObject({ h5Host, jyBrokerHost })
})

it('names the other services and the buckets', () => {
  const { env } = anEnv({ build: { brokerCode: 'norbe' } })
  expect(env).toMatchObject({
    qdHost: `https://${hosts.quote}`,
    jyHost: `https://${hosts.trade.pro}`,
    socketHost: `wss://${hosts.push}/ws`,
    BucketStatic: 'web-static-wendlock-prd-hongkong-1250000000',
    Bucket: 'web-wendlock-prd-hongkong-1250000000',
  })
  expect(env.hostTable.uat.Bucket).toBe('web-ossiter-uat-hongkong-1250000000')
  expect(env.hostTable.uat.qdHost).toBe(env.qdHost)
  expect(env.hostTable.sit.qdHost).not.toBe(env.qdHost)
})

const web = 'pc-ferni.platform.test'
const quelvar = 'quelvar.test'

it.each<[string, Case, object]>([
  ['system language', {}, { langType: '1', isLangZhCn: true, skinType: 'beige', colorType: 0 }],
  [
    'stored',
    { stored: { langType: '3', skinType: 'white', stockColor: 1 } },
    { langType: '3', skinWhite: true, colorType: 1 },
  ],
  [
    'page',
    { host: web, search: '?langType=1&skinType=black&stockColor=1' },
    { langType: '1', skinBlack: true, colorType: 1 },
  ],
  ['user agent', { host: web, userAgent: 'x langType/3 y' }, { langType: '3', isLangEn: true }],
  ['page, no such language', { host: web, search: '?langType=9' }, { langType: '2' }],
  [
    'a stored 0 counts as none',
    { host: web, search: '?stockColor=1', stored: { stockColor: 0 } },
    { colorType: 1 },
  ],
  [
    'quelvar follows its page',
    { host: quelvar, stored: { langType: '1' } },
    { langType: '2', skinBlack: true },
  ],
])('starts with the looks of the user: %s', (_, options, looks) => {
  expect(anEnv(options).env).toMatchObject(looks)
})

it('keeps to the language that an address has named, until another names one or the user chooses', () => {
  const { kept } = anEnv({ host: web, search: '?langType=3' })
  const then = (search: string, chosen = {}) =>
    anEnv({ host: web, search, stored: { ...Object.fromEntries(kept), ...chosen } }).env.langType
  expect([then('?r=1'), then('?langType=1'), then('', { langType: '2' })]).toEqual(['3', '1', '2'])
})

it('keeps one machine identifier', () => {
  expect(anEnv().env.machineId).toBe('f'.repeat(32))
  const { env, kept } = anEnv({ host: web })
  expect(env.machineId).toMatch(/^[A-Za-z\d]{32}$/)
  expect(anEnv({ host: web, stored: Object.fromEntries(kept) }).env.machineId).toBe(env.machineId)
})
