import { makeI18n } from '../core/texts'

export const ticketTexts = makeI18n({
  stock: ['股票', '股票', 'Stock'],
  option: ['期权', '期權', 'Option'],
  type: ['类型', '類型', 'Type'],
  price: ['价格', '價格', 'Price'],
  quantity: ['数量', '數量', 'Quantity'],
  validity: ['有效期', '有效期', 'Valid Date'],
  reset: ['重置', '重置', 'Reset'],
})
