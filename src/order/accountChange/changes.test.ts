import { Decimal } from 'decimal.js'
import { expect, it } from 'vitest'
import { changesOf } from './changes'

const account = {
  netAsset: 1000,
  initMarginValue: 50,
  maintainMarginValue: 40,
  enableBalance: 800,
  fetchBalance: 700.1,
}

it.each([
  ['a buy', -300, ['997.5', '50', '40', '500', '397.6']],
  ['a sale', 300, ['997.5', '50', '40', '1100', '997.6']],
])('tells how the account stands after %s', (_, money, after) => {
  const changes = changesOf(account, new Decimal(money), new Decimal(2.5))
  expect(changes.map((change) => String(change.after))).toEqual(after)
})

it('does not know what follows from a figure that is missing', () => {
  for (const unknown of [null, {}, { netAsset: null }])
    expect(changesOf(unknown, new Decimal(1), new Decimal(1))[0]!.after).toBeUndefined()
})
