import { version } from '../../../package.json'
import type { BuildSettings, Environment } from '../platform/buildSettings'
import { editionAliases, editions, type Edition } from './editions'
import { addressesOfAppType68, isUnder, makeHostTable, type ServiceHosts } from './hosts'
import { randomString } from '../identifiers'
import { getUaParam } from '../platform/pageParams'
import { platform } from '../platform/platform'
import { $settingsStore, type SettingsStore } from '../settings/settings'
import type { ShellStart } from '../platform/shellApi'
import { storage } from '../platform/storage'

export type LangType = '1' | '2' | '3'
type Skin = 'white' | 'black' | 'beige'

/** What a window knows of its build, its place and its looks. Read-only: a change takes a reload. */
export type EnvironmentRecord = ReturnType<typeof createEnv>

interface Surroundings {
  build: BuildSettings
  shell?: Pick<ShellStart, 'platform' | 'machineId' | 'sysLangType'>
  settings: Pick<SettingsStore, 'get' | 'put'>
  page: { host: string; protocol: string; search: string }
  userAgent: string
  /** Environment chosen by hand in a test build. */
  envTarget?: string | null
}

const environments: readonly Environment[] = ['sit', 'uat', 'pro']
const ERROR_TIPS: Record<LangType, string> = {
  '1': '网络开小差了，请稍后重试',
  '2': '網絡開小差了，請稍後重試',
  '3': 'Network error. Please try again later.',
}
const isLanguage = (type: string): type is LangType => Object.hasOwn(ERROR_TIPS, type)

export function createEnv({ build, shell, settings, page, userAgent, envTarget }: Surroundings) {
  const isWeb = !shell
  const pageParam = (name: string) => getUaParam(name, userAgent, page.search)

  const { name, brokerCode } = isWeb ? readPageHost(page.host, build) : readBuild(build, envTarget)
  const edition: Partial<Edition> = editions[brokerCode] ?? {}
  const appType = edition.appType ?? '23'
  const isQuelvar = appType === 71
  const hostTable = makeHostTable(build.hosts, brokerCode, isWeb ? page : undefined)
  const hosts: ServiceHosts = hostTable[name]

  const langType = readLanguage()
  const skinType = (settings.get('skinType') ||
    pageParam('skinType') ||
    (edition.isDark ? 'black' : 'beige')) as Skin
  const colorType = settings.get('stockColor') || parseInt(pageParam('stockColor')) || 0
  const osName = shell?.platform ?? ''

  return Object.freeze({
    version,
    name,
    brokerCode,
    edition,
    appType,
    isLocal: false,
    isSit: name === 'sit',
    isUat: name === 'uat',
    isPro: name === 'pro',
    ...hosts,
    /** The addresses of all environments. */
    hostTable,
    /** The broker's pages and service for the users of an application type. */
    brokerHostsOf: (type: unknown) => (type === 68 ? addressesOfAppType68(build.hosts, name) : hosts),
    langType,
    isLangZhCn: langType === '1',
    isLangZhHk: langType === '2',
    isLangEn: langType === '3',
    isMainland: false,
    isHk: true,
    isSG: false,
    isQuelvar,
    isWeb,
    platform: osName,
    isMac: osName === 'darwin',
    isWin: osName === 'win32',
    errorTips: ERROR_TIPS[langType] ?? ERROR_TIPS['1'],
    websiteHost: build.websiteHost ?? '',
    machineId: shell?.machineId ?? readMachineId(),
    /** Without price alerts. */
    isBrelvant: !build.priceAlerts,
    colorType,
    skinType,
    skinWhite: skinType === 'white',
    skinBlack: skinType === 'black',
    skinBeige: skinType === 'beige',
    isH5: /android|webos|iphone|ipad|ipod|blackberry|opera mini|mobile/i.test(userAgent),
    isBrascoApp: /kqvd/i.test(userAgent),
    isAndroid: /android/i.test(userAgent),
    isIos: /ipad|iphone/i.test(userAgent),
  })

  function readLanguage(): LangType {
    const stored = settings.get('langType')
    if (stored && !isQuelvar) return stored
    if (shell) return shell.sysLangType as LangType
    const asked = pageParam('langType')
    if (!isLanguage(asked)) return (!isQuelvar && settings.get('askedLangType')) || '2'
    settings.put('askedLangType', asked)
    return asked
  }

  function readMachineId(): string {
    const stored = settings.get('machineId')
    if (stored) return stored
    const drawn = randomString(32)
    settings.put('machineId', drawn)
    return drawn
  }
}

function readBuild({ environment, brokerCode }: BuildSettings, envTarget?: string | null) {
  const chosen = environments.find((name) => name === envTarget)
  return { name: (environment !== 'pro' && chosen) || environment, brokerCode: unalias(brokerCode) }
}

/** The web build is one for all editions: the name of its host tells which it is. */
function readPageHost(host: string, { hosts }: BuildSettings): { name: Environment; brokerCode: string } {
  if (hosts.quelvar.uat.includes(host)) return { name: 'uat', brokerCode: 'quelvar' }
  if (hosts.quelvar.pro.includes(host)) return { name: 'pro', brokerCode: 'quelvar' }

  const [label = ''] = host.split('.')
  const name = label.endsWith('-sit') ? 'sit' : label.endsWith('-uat') ? 'uat' : 'pro'
  const { valtish } = hosts.domain.own
  if (valtish && isUnder(host, valtish)) return { name, brokerCode: 'valtish' }
  if (name === 'sit') return { name, brokerCode: 'corvane' }
  return { name, brokerCode: unalias(label.replace(/^(pc|web)-/, '').replace(/-(dev|sit|uat)$/, '')) }
}

const unalias = (code: string) => editionAliases[code] ?? code

export const $env = createEnv({
  ...platform,
  settings: $settingsStore,
  page: location,
  userAgent: navigator.userAgent,
  envTarget: storage.getItem('ENV_TARGET'),
})
