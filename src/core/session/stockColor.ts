import { $bus } from './bus'
import { addClass, removeClass } from '../theme/classNames'
import { $color, priceColors } from '../theme/color'
import { $env } from '../environment/env'

/** Colours the page by a convention: 0 red for rise, 1 green for rise; none stored: that of the start. */
export function setStockColor(convention: number = $env.colorType) {
  const isGreenUp = convention === 1
  document.body.setAttribute('stock-color', isGreenUp ? 'greenUp-redDown' : 'redUp-greenDown')
  const root = document.documentElement
  removeClass(root, isGreenUp ? 'kq-stock-rise-red' : 'kq-stock-rise-green')
  addClass(root, isGreenUp ? 'kq-stock-rise-green' : 'kq-stock-rise-red')
  Object.assign($color, priceColors(convention))
  $bus.$emit('setting-stock-color')
}
