import type { Text } from '../../core/texts/texts'

/** What a figure means, beside those whose name does not tell. */
export const fieldTips = {
  turnover: [
    '成交额根据股票在纳斯达克交易所的成交价估算',
    '成交額根據股票在納斯達克交易所的成交價估算',
    'Turnover is estimated based on the transaction price provided by NASDAQ.',
  ],
  upStrike: [
    '距上限：(上限价-现价)/现价 * 100%',
    '(上限價 - 現價) / 現價 * 100%',
    '(Up Strike - Market Price) / Market Price * 100%',
  ],
  lowStrike: [
    '距下限：(现价-下限价)/现价 * 100%',
    '(現價 - 下限價) / 現價 * 100%',
    '(Market Price - Low Strike) / Market Price * 100%',
  ],
  delta: [
    'Delta 表示标的价格变动时期权价格的变动幅度。标的价格每变动 1 元，期权价格约变动 Delta 元。认购期权为正，认沽期权为负。',
    'Delta 表示標的價格變動時期權價格的變動幅度。標的價格每變動 1 元，期權價格約變動 Delta 元。認購期權為正，認沽期權為負。',
    'Delta tells how sensitive the option price is to the price of the underlying: for each 1.00 that the underlying moves, the option moves by about Delta. It is positive for calls and negative for puts.',
  ],
  gamma: [
    'Gamma 表示标的价格变动时 Delta 的变动幅度。Gamma 越大，Delta 随标的价格变化越快。',
    'Gamma 表示標的價格變動時 Delta 的變動幅度。Gamma 越大，Delta 隨標的價格變化越快。',
    'Gamma tells how much Delta changes when the price of the underlying moves. The larger it is, the faster Delta changes.',
  ],
  vega: [
    'Vega 表示预期波动率变动时期权价格的变动幅度。认购期权和认沽期权的 Vega 均大于零：波动率上升，期权价格上升。',
    'Vega 表示預期波動率變動時期權價格的變動幅度。認購期權和認沽期權的 Vega 均大於零：波動率上升，期權價格上升。',
    'Vega tells how the option price follows the expected volatility. It is above zero for calls and puts: more volatility makes both dearer.',
  ],
  rho: [
    'Rho 表示无风险利率变动时期权价格的变动幅度。认购期权为正，认沽期权为负。在各希腊值中，Rho 的影响通常最小。',
    'Rho 表示無風險利率變動時期權價格的變動幅度。認購期權為正，認沽期權為負。在各希臘值中，Rho 的影響通常最小。',
    'Rho tells how sensitive the option price is to the risk-free interest rate. It is positive for calls and negative for puts, and usually the smallest of the Greeks.',
  ],
  theta: [
    'Theta 表示随着到期日临近，期权时间价值的损耗。其他条件不变时，期权价格每天约减少 Theta 的数值。',
    'Theta 表示隨著到期日臨近，期權時間價值的損耗。其他條件不變時，期權價格每天約減少 Theta 的數值。',
    'Theta tells how much time value the option loses as its expiry nears: with all else unchanged, its price falls by about that much each day.',
  ],
} satisfies Record<string, Text>
