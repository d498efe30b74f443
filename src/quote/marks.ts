import { h } from 'vue'
import { selfStockDict } from '../core/texts/quoteTexts'
import './marks.css'

/** Behind the symbol of a stock whose quotes come late. */
export const delayMark = () => h('span', { class: 'mark delay' }, selfStockDict.Delay)

/** Behind the symbol of a stock that trades before its listing. */
export const greyMark = () => h('span', { class: 'mark grey' }, selfStockDict.Grey)
