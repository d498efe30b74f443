import { makeI18n } from '../core/texts'

/** Texts that the parts of the main window's frame share. */
export const frameTexts = makeI18n({
  市场: ['市场', '市場', 'Markets'],
  个股: ['个股', '個股', 'Quotes'],
  交易: ['交易', '交易', 'Trade'],
  多报价: ['多报价', '多報價', 'Multi quotation'],
  资讯: ['资讯', '資訊', 'News'],
  我的: ['我的', '我的', 'Me'],
  设置: ['设置', '設置', 'Settings'],

  全部: ['全部', '全部', 'ALL'],
  港股: ['港股', '港股', 'HK'],
  美股: ['美股', '美股', 'US'],
  中华通: ['A股通', 'A股通', 'China Connect'],

  提交成功: ['提交成功', '提交成功', 'Submission Successful'],
  该类证券暂无数据: [
    '该类证券暂无数据！',
    '該類證券暫無數據！',
    'No data available for this class of securities！',
  ],
})
