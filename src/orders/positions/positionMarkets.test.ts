import { expect, it } from 'vitest'
import { $bus } from '../../core/session/bus'
import { isIn, positionMarkets } from './positionMarkets'

const held = ['HK', 'HGT', 'SGT', 'US', 'OP', 'FUND']

it.each([
  [{}, [held.join(), held.join()]],
  [{ trade_account_cn: true }, [held.join(), 'HGT,SGT', 'HK,US,OP,FUND']],
  [{ trade_account_hk: true, option_stock_op: true }, [held.join(), 'HK', 'OP', 'HGT,SGT,US,FUND']],
])('offers the markets of the broker, and the others together: %o', (switches, expected) => {
  $bus.fucCfgData = { function: switches, extendData: {} }
  const found = positionMarkets().map(({ value }) => held.filter((market) => isIn(value, { market })).join())
  expect(found).toEqual(expected)
})
