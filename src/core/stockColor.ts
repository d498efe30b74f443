import { $bus } from './bus'
import { addClass, removeClass } from './classNames'

/**
 * Colours the page by a convention: 0 red for rise, 1 green for rise. The caller has stored it already:
 * the colour table reads it from the settings when the event comes.
 */
export function setStockColor(convention: number | undefined) {
  const isGreenUp = convention === 1
  document.body.setAttribute('stock-color', isGreenUp ? 'greenUp-redDown' : 'redUp-greenDown')
  const root = document.documentElement
  removeClass(root, isGreenUp ? 'kq-stock-rise-red' : 'kq-stock-rise-green')
  addClass(root, isGreenUp ? 'kq-stock-rise-green' : 'kq-stock-rise-red')
  $bus.$emit('setting-stock-color')
}
