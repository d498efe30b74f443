import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, it } from 'vitest'
import { nextTick } from 'vue'
import { $bus } from '../core/session/bus'
import { selfStockDict } from '../core/texts/quoteTexts'
import { useChartMenu } from './useChartMenu'

it('offers to watch the stock of a chart, for as long as the screen is there', async () => {
  setActivePinia(createPinia())
  const screen = mount({ setup: useChartMenu, template: '<i />' })
  $bus.$emit('chart-menu', { stock: { market: 'us', symbol: 'AAPL' }, pageX: 10, pageY: 10 })
  await nextTick()
  expect(document.body.textContent).toContain(selfStockDict.AddTheOptional)

  screen.unmount()
  document.body.replaceChildren()
  $bus.$emit('chart-menu', { stock: { market: 'us', symbol: 'AAPL' }, pageX: 10, pageY: 10 })
  await nextTick()
  expect(document.body.textContent).toBe('')
})
