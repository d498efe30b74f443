/*
 * Holds the wording of the indicator dialog in three tables, which `makeI18n` turns into objects
 * read by key. Each entry lists simplified Chinese, traditional Chinese and English in that order,
 * so a swapped pair would show up as the wrong language and not as an error. `params.ts` takes its
 * parameter names from `labels`.
 */
import { makeI18n } from '../../core/texts/texts'

export const texts = makeI18n({
  title: ['指标设置', '名額設定', 'Settings'],
  mainIndicators: ['主要指标', '主要指標', 'Main Indicators'],
  subIndicators: ['副图指标', '副圖名額', 'Sub Indicator'],
  parameter: ['参数名', '參數名', 'Parameter names'],
  value: ['参数值', '參數值', 'Parameter value'],
  line: ['指标线', '名額線', 'Indicators'],
  description: ['指标说明', '名額說明', 'Indicator description'],
  meaning: ['含义：', '含義：', 'Meaning:'],
  formula: ['基本公式：', '基本公式：', 'Basic formula:'],
  references: ['常见参考：', '常見參攷：', 'Common references:'],
})

/**
 * For display only: the English texts differ from the codes in places, as `BB` for `BOLL` does.
 * The keys are the indicator codes, but no type here ties them together, so a new indicator needs
 * its entry added by hand.
 */
export const indicatorNames = makeI18n({
  MA: ['MA移动平均线', 'MA移動平均線', 'SMA'],
  EMA: ['EMA平滑移动平均线', 'EMA平滑移動平均線', 'EMA'],
  BOLL: ['BOLL布林线', 'BOLL布林線', 'BB'],
  SAR: ['SAR停损转向操作点指标', 'SAR停損轉向操作點指標', 'SAR'],
  ARBR: ['ARBR情绪指标', 'ARBR情緒指標', 'ARBR'],
  DMA: ['DMA平行线差指标', 'DMA平行線差指標', 'DMA'],
  MACD: ['MACD指数平滑移动平均线', 'MACD指數平滑移動平均線', 'MACD'],
  KDJ: ['KDJ随机指标', 'KDJ隨機指標', 'KDJ'],
  MAVOL: ['MAVOL成交量均线', 'MAVOL成交量均線', 'MAVOL'],
  RSI: ['RSI相对强弱指标', 'RSI相對強弱指標', 'RSI'],
  EMV: ['EMV简易波动指标', 'EMV簡易波動指標', 'EMV'],
  WR: ['WR威廉指标', 'WR威廉指標', 'Williams %R'],
  CR: ['CR能量指标', 'CR能量指標', 'CR Indicator'],
})

/** What the parameters mean. */
export const labels = makeI18n({
  average1: ['移动平均周期1', '移動平均週期1', 'Moving average period 1'],
  average2: ['移动平均周期2', '移動平均週期2', 'Moving average period 2'],
  average3: ['移动平均周期3', '移動平均週期3', 'Moving average period 3'],
  average4: ['移动平均周期4', '移動平均週期4', 'Moving average period 4'],
  average5: ['移动平均周期5', '移動平均週期5', 'Moving average period 5'],
  period: ['计算周期', '計算週期', 'Periods'],
  deviations: ['标准差倍数', '標準差倍數', 'Multiple of standard deviation'],
  step: ['步长', '步長', 'Minimum AF'],
  limit: ['极限值', '極限值', 'Maximum AF'],
  short: ['短周期', '短週期', 'Short Period'],
  long: ['长周期', '長週期', 'Long Period'],
  shift: ['移动平均周期', '移動平均週期', 'Shift Period'],
})
