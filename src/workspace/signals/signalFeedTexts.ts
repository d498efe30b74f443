import { makeI18n } from '../../core/texts'

export const signalFeedTexts = makeI18n({
  title: ['盯盘瀑布', '盯盤瀑布', 'Waterfall stare'],
  'hk-stock': ['港股', '港股', 'HK Stock'],
  'us-stock': ['美股', '美股', 'US Stock'],
  'hs-stock': ['A股通', 'A股通', 'China Connect'],
  'optional-stock': ['自选', '我的組合', 'Watchlist'],
  position: ['持仓', '持倉', 'Position'],
})
