/** Colours of an indicator's lines, in the order in which it gives them. */
export const lineColors = ['#FF7A0E', '#51C0E1', '#C985C2', '#006FD9', '#5CA588'] as const

export const [MQ_KLINE_1_COLOR, MQ_KLINE_2_COLOR, MQ_KLINE_3_COLOR, MQ_KLINE_4_COLOR, MQ_KLINE_5_COLOR] =
  lineColors

const colorsOf = <Line extends string>(...lines: Line[]) =>
  Object.fromEntries(lines.map((line, i) => [line, lineColors[i]])) as Record<Line, string>

export const MA_COLORS = colorsOf('MA5', 'MA20', 'MA60', 'MA120', 'MA250')
export const EMA_COLORS = colorsOf('EMA5', 'EMA10', 'EMA20')
export const BOLL_COLORS = colorsOf('BOLL_MID', 'BOLL_UPPER', 'BOLL_LOWER')
export const SAR_COLORS = colorsOf('BB')
export const MAVOL_COLORS = colorsOf('VOL1', 'VOL5', 'VOL10', 'VOL20')
export const MACD_COLORS = colorsOf('DIF', 'DEA', 'MACD')
export const KDJ_COLORS = colorsOf('K', 'D', 'J')
export const RSI_COLORS = colorsOf('RSI1', 'RSI2', 'RSI3')
export const DMA_COLORS = colorsOf('DDD', 'DDDMA')
export const ARBR_COLORS = colorsOf('AR', 'BR')
export const WR_COLORS = colorsOf('WR1', 'WR2')
export const EMV_COLORS = colorsOf('EMV', 'EMVA')
export const CR_COLORS = colorsOf('CR', 'MA1', 'MA2', 'MA3', 'MA4')
