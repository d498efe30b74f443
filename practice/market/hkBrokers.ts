import type { Text } from '../../src/core/texts'
import { chineseName, joinNames } from './names'

/** A broker of the Hong Kong exchange, with the numbers under which it stands in the queues. */
interface HkBroker {
  name: Text
  numbers: string[]
  settlement: string
}

export const hkBrokers: HkBroker[] = Array.from({ length: 180 }, (_, i) => ({
  name: joinNames(chineseName(9000 + i), ['证券', '證券', 'Securities']),
  numbers: Array.from({ length: 1 + (i % 4) * 2 }, (_, k) => String(i * 50 + 10 + k).padStart(4, '0')),
  settlement: `B0${1001 + i}`,
}))

export const brokerNumbers = hkBrokers.flatMap(({ numbers }) => numbers)
