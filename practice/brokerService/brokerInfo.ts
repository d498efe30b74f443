import { editionAppTypes } from '../../src/core/editions'
import type { Call, Service } from '../service'

/** What the broker says of itself. */
export const brokerInfo = (): Service => ({
  'POST /api/config/get-broker-info/v1': (call) => ({ appName: appNameOf(call), ...contacts }),
})

const contacts = {
  csTel: '+852 3000 0000',
  csTelArr: ['+852 3000 0000', '+86 400 000 0000'],
  csEmail: 'service@practice.example',
}

/** Each edition is served under its own name. */
function appNameOf({ headers }: Call): string {
  const [edition] = Object.entries(editionAppTypes).find(
    ([, type]) => type === Number(headers['x-type']),
  ) ?? ['practice']
  return `${edition[0].toUpperCase()}${edition.slice(1)} Trader`
}
