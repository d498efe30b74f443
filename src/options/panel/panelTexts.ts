import { makeI18n } from '../../core/texts/texts'

export const panelTexts = makeI18n({
  expiry: ['到期日', '到期日', 'Due date'],
  more: ['查看更多', '查看更多', 'More'],

  // Without the right to quotes: a sentence with two links in it
  youCan: ['如想查看期权，您可以', '如想查看期權，您可以', 'To view options, you can '],
  openAccount: ['开通期权账户', '開通期權賬戶', 'open option account'],
  or: ['或', '或', ' or '],
  buyQuotes: ['购买期权行情', '購買期權行情', 'purchase option quotes'],
  end: ['。', '。', '。'],
  accountInApp: [
    '请前往APP开通期权账户',
    '請前往APP開通期權賬戶',
    'Please go to the APP to open an option account',
  ],
  askService: ['请联系客服', '請聯繫客服', 'Please contact our customer service'],
})
