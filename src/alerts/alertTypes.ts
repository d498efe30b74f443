import type { Text } from '../core/texts'
import type { StockAlertRule } from '../net/alertRules'

/** What an alert can wait for. Those with a `kind` have a value. */
interface StockAlertType {
  code: number
  text: Text
  kind?: 'price' | 'amount' | 'percent'
  /** In which the user types an amount, and what one is of those that the server counts. */
  unit?: Text
  factor?: number
  /** Absent: offered for stocks of every market. */
  market?: string
}

interface AlertGroup {
  code: number
  text: Text
  types: StockAlertType[]
}

const tenThousandShares = { unit: ['万股', '萬股', ' Ten thousand'] satisfies Text as Text, factor: 10_000 }
const tenThousandOfMoney = { unit: ['万元', '萬元', ' Ten thousand'] satisfies Text as Text, factor: 10_000 }
const thousandShares = { unit: ['千股', '千股', 'K'] satisfies Text as Text, factor: 1000 }

export const alertGroups: AlertGroup[] = [
  {
    code: 1,
    text: ['到价提醒', '到價提醒', 'Price Alert'],
    types: [
      { code: 1, text: ['股价涨到', '股價升到', 'Up to'], kind: 'price' },
      { code: 2, text: ['股价跌到', '股價跌到', 'Down to'], kind: 'price' },
      { code: 3, text: ['日涨幅超过', '日升幅超過', 'Up%'], kind: 'percent' },
      { code: 4, text: ['日跌幅超过', '日跌幅超過', 'Down %'], kind: 'percent' },
      { code: 5, text: ['5分钟涨幅超过', '5分鐘升幅超過', '5 mins rise exceed'], kind: 'percent' },
      { code: 6, text: ['5分钟跌幅超过', '5分鐘跌幅超過', '5 mins fall exceed'], kind: 'percent' },
    ],
  },
  {
    code: 2,
    text: ['盘口提醒', '盤口提醒', 'Bid/Ask'],
    types: [
      { code: 50, text: ['成交量超过', '成交量超過', 'Vol. Exceed'], kind: 'amount', ...tenThousandShares },
      {
        code: 51,
        text: ['成交额超过', '成交額超過', 'Turnover Exceed'],
        kind: 'amount',
        ...tenThousandOfMoney,
      },
      { code: 52, text: ['换手率高于', '換手率高於', 'Turnover Rate Exceed'], kind: 'percent' },
      { code: 55, text: ['买一价高于', '買盤一檔價高於', 'First Bid Price Exceed'], kind: 'price' },
      { code: 53, text: ['卖一价低于', '賣盤一檔價低於', 'First Ask Price Below'], kind: 'price' },
      {
        code: 56,
        text: ['买一量高于', '買盤一檔量高於', 'First Bid Volume Exceed'],
        kind: 'amount',
        ...thousandShares,
      },
      {
        code: 54,
        text: ['卖一量高于', '賣盤一檔量高於', 'First Ask Volume Exceed'],
        kind: 'amount',
        ...thousandShares,
      },
    ],
  },
  {
    code: 3,
    text: ['事件提醒', '事件提醒', 'Event Alert'],
    types: [
      { code: 15, text: ['公告提醒', '公告提醒', 'Announcement Alert'] },
      { code: 18, text: ['财报提醒', '財報提醒', 'Fin. Report Alert'], market: 'hk' },
    ],
  },
  {
    code: 4,
    text: ['多空信号提醒', '好淡信號提醒', 'Long & Short Signal Alert'],
    types: [
      { code: 16, text: ['利好形态信号', '利好形態信號', 'Long Signal'] },
      { code: 17, text: ['利空形态信号', '利空形態信號', 'Short Signal'] },
    ],
  },
  {
    code: 5,
    text: ['其他形态提醒', '其他形態提醒', 'Other Signal Alert'],
    types: [
      { code: 11, text: ['经典形态', '經典形態', 'Classic form'] },
      { code: 12, text: ['K线形态', 'K線形態', 'Candlestick form'] },
      { code: 13, text: ['指标形态', '指標形態', 'Indicator form'] },
      { code: 14, text: ['震荡形态', '震盪形態', 'Shock form'] },
    ],
  },
]

const types = new Map(
  alertGroups.flatMap((group) => group.types.map((type) => [type.code, { ...type, group }])),
)

export const typeOf = (code: number | undefined) => types.get(code ?? NaN)

export const codeOf = ({ ntfType, formShowType }: Pick<StockAlertRule, 'ntfType' | 'formShowType'>) =>
  ntfType ?? formShowType

/** Alerts that wait for a value and those that wait for an event are numbered apart. */
export const keyOf = ({ id, ntfType }: StockAlertRule) => `${ntfType === undefined ? 'event' : 'value'} ${id}`

/** What was typed as the server counts it. Nobody can type a part of a share. */
export function toServer(code: number, value: number): number {
  const { factor } = typeOf(code) ?? {}
  return factor ? Math.round(value * factor) : value
}

/** The rule with its value as the user types it. */
export function fromServer(rule: StockAlertRule): StockAlertRule {
  const { factor = 1 } = typeOf(rule.ntfType) ?? {}
  return typeof rule.ntfValue === 'number' ? { ...rule, ntfValue: rule.ntfValue / factor } : rule
}
