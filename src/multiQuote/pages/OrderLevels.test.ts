import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { $bus } from '../../core/bus'
import { scaled } from '../../core/price'
import OrderLevels from './OrderLevels.vue'

const level = {
  bidPrice: scaled(99),
  bidSize: 1,
  bidOrderCount: 1,
  askPrice: scaled(101),
  askSize: 1,
  askOrderCount: 1,
}

it.each([
  ['hk', { hkQuoteLevel: 3 }, {}, true],
  ['hk', { hkQuoteLevel: 1 }, {}, false],
  ['hk', { hkQuoteLevel: 0 }, { greyFlag: 1 }, true],
  ['us', { usQuoteLevel: 0, usaNationQuoteLevel: 1 }, {}, false],
  ['sh', { hkQuoteLevel: 0, usQuoteLevel: 0 }, {}, true],
])('a stock of %s for a user with %j: %j', (market, rights, part, hasLevels) => {
  Object.assign($bus, rights)
  const quote = { market, symbol: 'A', pos: { posData: [level] }, ...part }
  expect(mount(OrderLevels, { props: { quote } }).findAll('tbody tr')).toHaveLength(hasLevels ? 1 : 0)
})
