import { editions } from '../core/environment/editions'
import { addressesOfAppType68, makeHostTable } from '../core/environment/hosts'
import { build, edition } from './buildSettings'
import { settingsStore } from './settings'

const hostTable = makeHostTable(build.hosts, edition)
/** In a test build the user can choose the environment by hand. */
const environments = build.environment === 'pro' ? (['pro'] as const) : (['sit', 'uat', 'pro'] as const)

/** Where the broker's own web pages come from: the build's page hosts and that of the session. */
export function brokerOrigins(): string[] {
  const isAppType68 = (settingsStore.get('appType') ?? editions[edition]?.appType) === 68
  return environments.flatMap((name) => [
    hostTable[name].h5Host,
    ...(isAppType68 ? [addressesOfAppType68(build.hosts, name).h5Host] : []),
  ])
}
