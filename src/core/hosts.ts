import type { Environment, HostSettings } from './buildSettings'
import { ownDomainEditions } from './editions'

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
export interface PageAddress {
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
  const web = (host: string) => `${hosts.secure ? 'https' : 'http'}://${host}`
  const socketHost = `${hosts.secure ? 'wss' : 'ws'}://${hosts.push}/ws`
  const qdHost = web(hosts.quote)
  const productionWord = brokerCode === 'norbe' ? 'wendlock' : brokerCode

  const isOwnDomain =
    ownDomainEditions.includes(brokerCode) && !(page && page.host.endsWith(hosts.domain.pro))
  const ownDomain = hosts.domain.own[brokerCode]

  const bucket = (kind: string, edition: string, environment: string) =>
    `web-${kind}${edition}-${environment}-hongkong-${hosts.bucketAccount}`
  const testBuckets = {
    BucketStatic: bucket('static-', 'ossiter', 'uat'),
    Bucket: bucket('', 'ossiter', 'uat'),
  }

  return {
    sit: {
      h5Host: web(hosts.sit.pages),
      qdHost,
      jyHost: web(hosts.sit.trade),
      jyBrokerHost: web(hosts.sit.broker),
      socketHost,
      ...testBuckets,
    },
    uat: {
      h5Host: web(
        isOwnDomain ? `h5-${BROKER_WORD}-uat.${ownDomain}` : `h5-${brokerCode}-uat.${hosts.domain.uat}`,
      ),
      qdHost,
      jyHost: web(hosts.trade.uat),
      jyBrokerHost: acceptanceBroker(),
      socketHost,
      ...testBuckets,
    },
    pro: {
      ...productionBroker(),
      qdHost,
      jyHost: web(hosts.trade.pro),
      socketHost,
      BucketStatic: bucket('static-', productionWord, 'prd'),
      Bucket: bucket('', productionWord, 'prd'),
    },
  }

  function acceptanceBroker(): string {
    const protocol = page?.protocol.startsWith('http') ? page.protocol : web('').slice(0, -2)
    const pageDomain = page && domainOf(page.host)
    const isServedHere = page && (isOwnDomain || hosts.quelvar.uat.includes(page.host))
    if (isOwnDomain && (!page || pageDomain === hosts.domain.own.valtish))
      return `${protocol}//jy-${BROKER_WORD}-uat.${ownDomain}`
    if (isServedHere) return `${protocol}//${page.host.replace(/^pc/, 'jy')}`
    return `${protocol}//jy-${brokerCode}-uat.${hosts.domain.uat}`
  }

  function productionBroker(): Pick<ServiceHosts, 'h5Host' | 'jyBrokerHost'> {
    if (brokerCode === 'norbe')
      return { h5Host: web(hosts.norbe.pages), jyBrokerHost: web(hosts.norbe.broker) }
    const domain = isOwnDomain ? ownDomain : page ? domainOf(page.host) : hosts.domain.pro
    const word = isOwnDomain ? BROKER_WORD : productionWord
    return {
      h5Host: web(`h5-${word}.${domain}`),
      jyBrokerHost: web(`jy-${brokerCode === 'quelvar' ? BROKER_WORD : word}.${domain}`),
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
export function domainOf(host: string): string {
  return host.slice(host.indexOf('.') + 1)
}
