import type { Text } from '../../src/core/texts/texts'
import { chineseName, joinNames } from './names'

/** A participant in clearing, with the numbers under which it stands in the queues. */
interface HkBroker {
  name: Text
  numbers: string[]
  settlement: string
}

const traders = Array.from({ length: 180 }, (_, i): HkBroker => ({
  name: joinNames(chineseName(9000 + i), ['证券', '證券', 'Securities']),
  numbers: Array.from({ length: 1 + (i % 4) * 2 }, (_, k) => String(i * 50 + 10 + k).padStart(4, '0')),
  settlement: `B0${1001 + i}`,
}))

/** Custodian banks: they keep the shares of others and don't trade. */
const custodians = Array.from({ length: 2 }, (_, i): HkBroker => ({
  name: joinNames(chineseName(9500 + i), ['银行', '銀行', 'Bank']),
  numbers: [],
  settlement: `C0${1001 + i}`,
}))

export const hkBrokers = [...traders, ...custodians]

export const brokerNumbers = hkBrokers.flatMap(({ numbers }) => numbers)
