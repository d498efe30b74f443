/*
 * Mounts the component with one bar for two markets and checks that its volume uses the same units
 * as the tick list's filterSize.
 */
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import DayFigures from './DayFigures.vue'
import { filterSize } from './tickTexts'

it('counts the volumes of mainland stocks in lots, as those of today', () => {
  const bar = { latestTime: 20260602000000000, volume: 250_000, priceBase: 2 }
  // The fifth dd holds the volume, so a figure inserted before it shifts this index.
  const volumes = ['sh', 'hk'].map((market) =>
    mount(DayFigures, { props: { bar, market } }).findAll('dd')[4]!.text(),
  )
  // A lot is 100 shares here: 250,000 ÷ 100 = 2500手, while the Hong Kong volume is counted in
  // units of 10,000.
  expect(volumes).toEqual(['2500手', '25.00萬'])
  expect([filterSize(2500, 'sz'), filterSize(2500, 'us')]).toEqual(['25手', '2.50K'])
})
