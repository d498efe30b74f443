import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import TitleBar from './TitleBar.vue'

it('shows counts, or the currency without one, and reports every click', async () => {
  const titleArray = [
    { name: 'All', tag: '', dataLength: 12 },
    { name: 'Filled', tag: '8', dataLength: 0 },
  ]
  const bar = mount(TitleBar, { props: { titleArray, order: 1, currencyName: 'HKD' } })
  const tabs = bar.findAll('button')
  expect(tabs.map((tab) => tab.text())).toEqual(['All（12）', 'Filled(HKD)'])

  await tabs[1]!.trigger('click')
  await tabs[1]!.trigger('click')
  expect(bar.emitted('postInfo')).toEqual([[{ tag: '8', order: 1 }], [{ tag: '8', order: 1 }]])
})
