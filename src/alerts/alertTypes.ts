/*
 * Describes the alerts a user can set on a stock and converts their values between what is typed
 * and what the server counts. The groups are the source: a map from type code to type is built
 * from them once, when the module loads. Both conversions look up a rule's code there and use the
 * factor found. Rules read from the server pass through fromServer, and rules to be saved through
 * toServer, so the screens hold values in typed units.
 */
import type { Text } from '../core/texts/texts'
import type { StockAlertRule } from '../net/records/alertRules'

/** What an alert can wait for. Those with a `kind` have a value. */
interface StockAlertType {
  /**
   * The number that a rule carries as its ntfType or formShowType. It must be unique across all
   * groups, because the lookup below has no other key.
   */
  code: number
  text: Text
  /** Its picture: lines on a sheet of 16 by 16. */
  icon: string
  /**
   * Absent for events and patterns, which have nothing to type.
   */
  kind?: 'price' | 'amount' | 'percent'
  /** In which the user types an amount, and what one is of those that the server counts. */
  unit?: Text
  /**
   * Typed value times factor is the server's value: 1.5 with a factor of 10,000 is 15,000. Absent:
   * both are the same number.
   */
  factor?: number
  /** Absent: offered for stocks of every market. */
  market?: string
}

/**
 * Groups are numbered apart from types: group 1 and type 1 both exist. A picked alert is therefore
 * a pair, such as 3 and 15 for announcements.
 */
interface AlertGroup {
  code: number
  text: Text
  types: StockAlertType[]
}

/**
 * Spread into a type, so that the unit shown and its factor cannot drift apart.
 */
const tenThousandShares = { unit: ['万股', '萬股', ' Ten thousand'] satisfies Text as Text, factor: 10_000 }
const tenThousandOfMoney = { unit: ['万元', '萬元', ' Ten thousand'] satisfies Text as Text, factor: 10_000 }
/**
 * For the volumes at the first bid and ask, which are typed in thousands, unlike the traded
 * volume: 2.5 here is 2,500 shares.
 */
const thousandShares = { unit: ['千股', '千股', 'K'] satisfies Text as Text, factor: 1000 }

/**
 * Saved rules refer to these types by code, so a changed code would detach existing alerts from
 * their text and, where there is a factor, from their scaling.
 */
export const alertGroups: AlertGroup[] = [
  {
    code: 1,
    text: ['到价提醒', '到價提醒', 'Price Alert'],
    types: [
      {
        code: 1,
        text: ['股价涨到', '股價升到', 'Up to'],
        icon: 'M2 2.5h12M2 13.5l4-4 2.5 2L13 6M10 5.7h3.2v3.2',
        kind: 'price',
      },
      {
        code: 2,
        text: ['股价跌到', '股價跌到', 'Down to'],
        icon: 'M2 13.5h12M2 2.5l4 4 2.5-2L13 10M10 10.3h3.2V7.1',
        kind: 'price',
      },
      {
        code: 3,
        text: ['日涨幅超过', '日升幅超過', 'Up%'],
        icon: 'M5 13V3M2 6l3-3 3 3M9.5 13l4-6M9.7 8h.01M13.3 12h.01',
        kind: 'percent',
      },
      {
        code: 4,
        text: ['日跌幅超过', '日跌幅超過', 'Down %'],
        icon: 'M5 3v10M2 10l3 3 3-3M9.5 9l4-6M9.7 4h.01M13.3 8h.01',
        kind: 'percent',
      },
      {
        code: 5,
        text: ['5分钟涨幅超过', '5分鐘升幅超過', '5 mins rise exceed'],
        icon: 'M9.3 12.6A5 5 0 1 1 10.9 6M6.5 5v3l2 1.3M13 14V8.5M11 10.5l2-2 2 2',
        kind: 'percent',
      },
      {
        code: 6,
        text: ['5分钟跌幅超过', '5分鐘跌幅超過', '5 mins fall exceed'],
        icon: 'M9.3 12.6A5 5 0 1 1 10.9 6M6.5 5v3l2 1.3M13 8.5V14M11 12l2 2 2-2',
        kind: 'percent',
      },
    ],
  },
  {
    code: 2,
    text: ['盘口提醒', '盤口提醒', 'Bid/Ask'],
    types: [
      {
        code: 50,
        text: ['成交量超过', '成交量超過', 'Vol. Exceed'],
        icon: 'M3 13.5V9M8 13.5V2.5M13 13.5V6',
        kind: 'amount',
        ...tenThousandShares,
      },
      {
        code: 51,
        text: ['成交额超过', '成交額超過', 'Turnover Exceed'],
        icon: 'M8 2a6 6 0 1 0 0 12A6 6 0 1 0 8 2M5.7 5L8 8l2.3-3M8 8v3.5M6 8.7h4',
        kind: 'amount',
        ...tenThousandOfMoney,
      },
      {
        code: 52,
        text: ['换手率高于', '換手率高於', 'Turnover Rate Exceed'],
        icon: 'M13 6.5A5.3 5.3 0 0 0 3.3 5M3 2.5V5.3h2.8M3 9.5A5.3 5.3 0 0 0 12.7 11M13 13.5v-2.8h-2.8',
        kind: 'percent',
      },
      {
        code: 55,
        text: ['买一价高于', '買盤一檔價高於', 'First Bid Price Exceed'],
        icon: 'M2 4h6M2 8h6M2 12h6M12 13V4M9.8 6.2L12 4l2.2 2.2',
        kind: 'price',
      },
      {
        code: 53,
        text: ['卖一价低于', '賣盤一檔價低於', 'First Ask Price Below'],
        icon: 'M8 4h6M8 8h6M8 12h6M4 3v9M1.8 9.8L4 12l2.2-2.2',
        kind: 'price',
      },
      {
        code: 56,
        text: ['买一量高于', '買盤一檔量高於', 'First Bid Volume Exceed'],
        icon: 'M2 2.5h6v11H2zM2 8h6M12 13V4M9.8 6.2L12 4l2.2 2.2',
        kind: 'amount',
        ...thousandShares,
      },
      {
        code: 54,
        text: ['卖一量高于', '賣盤一檔量高於', 'First Ask Volume Exceed'],
        icon: 'M8 2.5h6v11H8zM8 8h6M4 13V4M1.8 6.2L4 4l2.2 2.2',
        kind: 'amount',
        ...thousandShares,
      },
    ],
  },
  {
    code: 3,
    text: ['事件提醒', '事件提醒', 'Event Alert'],
    types: [
      {
        code: 15,
        text: ['公告提醒', '公告提醒', 'Announcement Alert'],
        icon: 'M2.5 6.2v3.6h2.6L11 13V3L5.1 6.2zM5.5 10l.9 3.5h1.7M13 6.2c.8 1 .8 2.6 0 3.6',
      },
      {
        code: 18,
        text: ['财报提醒', '財報提醒', 'Fin. Report Alert'],
        icon: 'M3 2h7l3 3v9H3zM10 2v3h3M5.5 11.5V9.5M8 11.5V7.5M10.5 11.5V8.5',
        market: 'hk',
      },
    ],
  },
  {
    code: 4,
    text: ['多空信号提醒', '好淡信號提醒', 'Long & Short Signal Alert'],
    types: [
      {
        code: 16,
        text: ['利好形态信号', '利好形態信號', 'Long Signal'],
        icon: 'M8 2a6 6 0 1 0 0 12A6 6 0 1 0 8 2M8 11V5M5.5 7.5L8 5l2.5 2.5',
      },
      {
        code: 17,
        text: ['利空形态信号', '利空形態信號', 'Short Signal'],
        icon: 'M8 2a6 6 0 1 0 0 12A6 6 0 1 0 8 2M8 5v6M5.5 8.5L8 11l2.5-2.5',
      },
    ],
  },
  {
    code: 5,
    text: ['其他形态提醒', '其他形態提醒', 'Other Signal Alert'],
    types: [
      { code: 11, text: ['经典形态', '經典形態', 'Classic form'], icon: 'M1.5 3l3.3 9L8 6.5l3.2 5.5 3.3-9' },
      {
        code: 12,
        text: ['K线形态', 'K線形態', 'Candlestick form'],
        icon: 'M4.5 1.5v3M4.5 10.5v3M2.5 4.5h4v6h-4zM11.5 3v3M11.5 12v2.5M9.5 6h4v6h-4z',
      },
      {
        code: 13,
        text: ['指标形态', '指標形態', 'Indicator form'],
        icon: 'M1.5 12c5 0 7-8 13-8M1.5 5c5 0 7 7 13 7',
      },
      {
        code: 14,
        text: ['震荡形态', '震盪形態', 'Shock form'],
        icon: 'M1.5 2.5h13M1.5 13.5h13M2 8l2.5-3 3 6 3-6 3 6',
      },
    ],
  },
]

/**
 * Each entry is a copy of its type with its group added, so one lookup gives both. If two types
 * had the same code, the later would silently replace the earlier.
 */
const types = new Map(
  alertGroups.flatMap((group) => group.types.map((type) => [type.code, { ...type, group }])),
)

/**
 * Without a code it looks for NaN, which is no key here, and so answers undefined. A code that is
 * not listed, such as 99, also gives undefined, so callers must allow for that.
 */
export const typeOf = (code: number | undefined) => types.get(code ?? NaN)

/**
 * The code for typeOf, whichever sort of rule it is: ntfType of one with a value, else
 * formShowType of an event.
 */
export const codeOf = ({ ntfType, formShowType }: Pick<StockAlertRule, 'ntfType' | 'formShowType'>) =>
  ntfType ?? formShowType

/** Alerts that wait for a value and those that wait for an event are numbered apart. */
export const keyOf = ({ id, ntfType }: StockAlertRule) => `${ntfType === undefined ? 'event' : 'value'} ${id}`

/** What was typed as the server counts it. Nobody can type a part of a share. */
export function toServer(code: number, value: number): number {
  // An unknown code or a type without a factor leaves the value as it is, so prices and
  // percentages keep their decimals. With a factor the result is whole: 1.23456 in ten thousands
  // becomes 12,346.
  const { factor } = typeOf(code) ?? {}
  return factor ? Math.round(value * factor) : value
}

/** The rule with its value as the user types it. */
export function fromServer(rule: StockAlertRule): StockAlertRule {
  // Undoes toServer: 20,000 under code 50 becomes 2. Events have no ntfType and unknown codes no
  // type, so for both the factor is 1.
  const { factor = 1 } = typeOf(rule.ntfType) ?? {}
  // An event has no value to divide, and dividing undefined would put NaN into the rule; it is
  // returned as it came.
  return typeof rule.ntfValue === 'number' ? { ...rule, ntfValue: rule.ntfValue / factor } : rule
}
