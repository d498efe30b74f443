import { shallowMount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import type { QuoteRow } from '../../net/records/quoteRow'
import { Order, tradeDetail as TradeDetail } from '../../quotepanels'
import QuoteSide from './QuoteSide.vue'

const aStock = (symbol: string) => ({ market: 'sh', symbol }) as QuoteRow

it('hides the trades of a stock below many levels, and shows those of the next one', async () => {
  const side = shallowMount(QuoteSide, { props: { quote: aStock('600000') } })
  const trades = () => side.findComponent(TradeDetail).exists()
  expect(trades()).toBe(true)
  side.getComponent(Order).vm.$emit('changeLevel', 10)
  await side.setProps({ quote: aStock('600000') })
  expect(trades()).toBe(false)
  await side.setProps({ quote: aStock('600001') })
  expect(trades()).toBe(true)
})
