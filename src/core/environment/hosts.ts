import type { Environment, HostSettings } from '../platform/buildSettings'

export interface ServiceHosts {
  /** Web pages of the broker. */
  h5Host: string
  /** Quote-data service. */
  qdHost: string
  /** Trade and user service of the platform. */
  jyHost: string
  /** Broker service. */
  jyBrokerHost: string
  /** Push service. */
  socketHost: string
  /** Buckets of the object store: static files, other files. */
  BucketStatic: string
  Bucket: string
}

/** The page's own address, in the web build. */
interface PageAddress {
  host: string
  protocol: string
}

const BROKER_WORD = 'brelvant'

/** The service addresses of an edition in every environment. */
export function makeHostTable(
  hosts: HostSettings,
  brokerCode: string,
  page?: PageAddress,
): Record<Environment, ServiceHosts> {
  const scheme = hosts.secure ? 'https' : 'http'
  const web = (host: string) => `${scheme}://${host}`
  const push = (host: string) => `${hosts.secure ? 'wss' : 'ws'}://${host}/ws`
  const productionWord = brokerCode === 'norbe' ? 'wendlock' : brokerCode

  const ownDomain = hosts.domain.own[brokerCode]
  const isOwnDomain = !!ownDomain && (!page || isUnder(page.host, ownDomain))

  const bucket = (kind: string, edition: string, environment: string) =>
    `web-${kind}${edition}-${environment}-hongkong-${hosts.bucketAccount}`
  const testBuckets = {
    BucketStatic: bucket('static-', 'ossiter', 'uat'),
    Bucket: bucket('', 'ossiter', 'uat'),
  }

  return {
    sit: {
      h5Host: web(hosts.sit.pages),
      qdHost: web(hosts.sit.quote),
      jyHost: web(hosts.sit.trade),
      jyBrokerHost: web(hosts.sit.broker),
      socketHost: push(hosts.sit.push),
      ...testBuckets,
    },
    uat: {
      h5Host: web(
        isOwnDomain ? `h5-${BROKER_WORD}-uat.${ownDomain}` : `h5-${brokerCode}-uat.${hosts.domain.uat}`,
      ),
      qdHost: web(hosts.quote),
      jyHost: web(hosts.trade.uat),
      jyBrokerHost: `${page?.protocol.startsWith('http') ? page.protocol : `${scheme}:`}//${acceptanceBroker()}`,
      socketHost: push(hosts.push),
      ...testBuckets,
    },
    pro: {
      ...productionBroker(),
      qdHost: web(hosts.quote),
      jyHost: web(hosts.trade.pro),
      socketHost: push(hosts.push),
      BucketStatic: bucket('static-', productionWord, 'prd'),
      Bucket: bucket('', productionWord, 'prd'),
    },
  }

  function acceptanceBroker(): string {
    const { valtish } = hosts.domain.own
    if (page && domainOf(page.host) === valtish) return `jy-${BROKER_WORD}-uat.${valtish}`
    if (page && (isOwnDomain || hosts.quelvar.uat.includes(page.host))) return page.host.replace(/^pc/, 'jy')
    return isOwnDomain ? `jy-${BROKER_WORD}-uat.${ownDomain}` : `jy-${brokerCode}-uat.${hosts.domain.uat}`
  }

  function productionBroker(): Pick<ServiceHosts, 'h5Host' | 'jyBrokerHost'> {
    if (brokerCode === 'norbe')
      return { h5Host: web(hosts.norbe.pages), jyBrokerHost: web(hosts.norbe.broker) }
    if (isOwnDomain)
      return {
        h5Host: web(`h5-${BROKER_WORD}.${ownDomain}`),
        jyBrokerHost: web(`jy-${BROKER_WORD}.${ownDomain}`),
      }
    const domain = page ? domainOf(page.host) : hosts.domain.pro
    return {
      h5Host: web(`h5-${brokerCode}.${domain}`),
      jyBrokerHost: web(`jy-${brokerCode === 'quelvar' ? BROKER_WORD : brokerCode}.${domain}`),
    }
  }
}

/** The further site of the valtish broker, whose users have application type 68. */
export function addressesOfAppType68(hosts: HostSettings, environment: Environment) {
  const { pages, broker } = hosts.appType68[environment === 'pro' ? 'pro' : 'other']
  const scheme = hosts.secure ? 'https' : 'http'
  return { h5Host: `${scheme}://${pages}`, jyBrokerHost: `${scheme}://${broker}` }
}

/** The host without its first label. */
const domainOf = (host: string) => host.slice(host.indexOf('.') + 1)

export function isUnder(host: string, domain: string): boolean {
  return host === domain || host.endsWith(`.${domain}`)
}
