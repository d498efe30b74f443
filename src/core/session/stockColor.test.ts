import { expect, it } from 'vitest'
import { $bus } from './bus'
import { $color } from '../theme/color'
import { setStockColor } from './stockColor'

it('turns all marks of the page at once, then tells those who draw', () => {
  const root = document.documentElement
  root.className = 'kq-skin-black kq-stock-rise-red'
  const seen: string[] = []
  $bus.$on('setting-stock-color', () =>
    seen.push(`${document.body.getAttribute('stock-color')} ${root.className} ${$color.riseColor}`),
  )

  setStockColor(1)
  setStockColor(undefined)
  expect(seen).toEqual([
    'greenUp-redDown kq-skin-black kq-stock-rise-green #00ba60',
    'redUp-greenDown kq-skin-black kq-stock-rise-red #ea3d3d',
  ])
})
