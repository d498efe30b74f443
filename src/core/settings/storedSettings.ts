import {
  either,
  flag,
  json,
  listOf,
  mapOf,
  number,
  oneOf,
  record,
  rowOf,
  text,
  textLike,
  type Check,
} from '../checked'
import { defaultShortcutKeyList } from './defaultShortcutKeyList'
import { shortcutEntry } from './shortcutEntry'
import { functionSwitches } from './user'

interface Setting<T, Fallback extends T | undefined> {
  check: Check<T>
  /** Where nothing is stored, or what is stored is damaged. */
  fallback: Fallback
  /** As it is stored, where that is not the value itself. */
  write?(value: T): unknown
}

function setting<T>(check: Check<T>): Setting<T, undefined>
function setting<T>(check: Check<T>, fallback: NoInfer<T>): Setting<T, T>
function setting<T>(check: Check<T>, fallback?: T) {
  return { check, fallback }
}

function asJson<T>(check: Check<T>): Setting<T, undefined>
function asJson<T>(check: Check<T>, fallback: NoInfer<T>): Setting<T, T>
function asJson<T>(check: Check<T>, fallback?: T) {
  return { check: json(check), fallback, write: (value: T) => JSON.stringify(value) }
}

const code: Check<number | string> = (value) =>
  typeof value === 'number' || typeof value === 'string' ? value : undefined

/** Every setting that is kept on this machine, under the name that it has in the file. */
export const storedSettings = {
  langType: setting(oneOf('1', '2', '3')),
  /** By the address that opened the web build. Those after a logout and of further windows name none. */
  askedLangType: setting(oneOf('1', '2', '3')),
  skinType: setting(oneOf('white', 'black', 'beige')),
  /** 0: red for rise; 1: green for rise. */
  stockColor: setting(oneOf(0, 1)),
  zoomFactor: setting(number),
  closeToSkipTaskar: setting(number),
  machineId: setting(text),

  // The login, and what the servers said last.
  login: setting(record({ id: text, uuid: textLike(/^\d*$/) }, { meantAt: number })),
  'secret-auth': setting(text),
  userInfoAggregation: setting(text),
  /** Why the server has logged the last user out; it may give no reason. */
  sessionEnd: setting(text),
  'refresh-token-time': setting(number),
  appType: setting(code),
  fucCfgData: setting(functionSwitches),
  zvQuoteKicked: setting(either(oneOf(0, 1), flag), 0),

  // The login forms.
  areaCode: setting(text),
  phoneNumber: setting(text),
  accountNumber: setting(text),
  'REMEMBER-ACCT': setting(flag, false),
  'ORDINARY-USER': setting(text, '[]'),
  isSg: setting(flag, false),
  isOrdinaryUser: setting(flag, false),

  // The frame.
  settingsStatus: asJson(
    record<object, Record<'roseFallColor' | 'serverTimeShow' | 'marketStatus', boolean>>(
      {},
      { roseFallColor: flag, serverTimeShow: flag, marketStatus: flag },
    ),
    {},
  ),
  stareWaterfallType: setting(oneOf(0, 1, 2, 3, 4), 3),
  removeNoticeList: setting(listOf(code), []),
  settings_beep_transaction: setting(text, 'none'),
  settings_beep_order: setting(text, 'none'),
  Version_Dialog_Last_seconds: setting(number, 0),
  Version_Dialog_Last_Vertion: setting(text),
  Version_Dialog_Times: setting(number, 0),

  // Stocks, charts and trading.
  selfStock: setting(text),
  MULTIQUOTE_CONFIG_LIST: setting(text),
  CUSTOMIZE_CONFIG_LIST: setting(text),
  isSyncType: setting(flag, false),
  HandicapLevel: setting(number),
  HandicapEconomicLevel: setting(number),
  depthPlateLevelDepth: setting(number),
  arcaSettingMap: asJson(
    record<object, Record<'colorPrice' | 'numDist' | 'priceMarge' | 'bkDist', boolean>>(
      {},
      { colorPrice: flag, numDist: flag, priceMarge: flag, bkDist: flag },
    ),
    {},
  ),
  preAfterSession1: setting(oneOf(0, 1, 2, 3)),
  preAfterSession5: setting(oneOf(0, 1, 2, 3), 1),
  indicatorSetting1: setting(mapOf(rowOf(number))),
  indicatorSetting2: setting(mapOf(rowOf(flag))),
  stockHistoryInfo: setting(
    record({
      time: textLike(/^\d{4}-\d\d-\d\d$/),
      activeType: number,
      stock: textLike(/^[a-z]{2}./i),
      stockInfo: record({ market: text, symbol: text }, { name: text }),
    }),
  ),
  /** The columns of option chains by their names, the one next to the strike first. */
  US_OPTION_COLUMNS: setting(listOf(text)),
  /** Of the panel in which the hosted edition trades options. */
  zvTradeHeight: setting(number),
  /** What the fast-trade window is to trade, and its price at that time. */
  fastTradeStock: asJson(record({ market: text, symbol: text }, { name: text })),
  fastTradePrice: setting(text),

  // Of each user. Only `$bus` reads and writes them.
  shortcutKeyList: asJson(listOf(shortcutEntry), [...defaultShortcutKeyList]),
  'common-quantity': asJson(
    mapOf(rowOf((quantity) => (quantity === null || Number(quantity) < 0 ? null : number(quantity)))),
    {},
  ),
  /** Which steps the user wants to confirm. */
  settings_trade: asJson(
    record<object, Record<'submitOrderConfirm' | 'cancelOrderConfirm', boolean>>(
      {},
      { submitOrderConfirm: flag, cancelOrderConfirm: flag },
    ),
    {},
  ),
  recentView: setting(listOf(textLike(/^[a-z]{2}./i)), []),
  kLineDrag: setting(text),

  // How the user has ordered the columns of a table: their names, joined by "|".
  'sort-order-today': setting(text),
  'sort-order-all': setting(text),
  'gallery-order': setting(text),
  'sort-table-detail-holding': setting(text),
}

type StoredSettings = typeof storedSettings
export type SettingName = keyof StoredSettings
/** What can be stored. */
export type SettingValue<Name extends SettingName> = NonNullable<ReturnType<StoredSettings[Name]['check']>>
/** What is read: the value or, without a whole one, the default. */
export type ReadSetting<Name extends SettingName> = SettingValue<Name> | StoredSettings[Name]['fallback']

/** Settings that are any text. */
export type TextSettingName = {
  [Name in SettingName]: StoredSettings[Name]['check'] extends Check<string>
    ? string extends SettingValue<Name>
      ? Name
      : never
    : never
}[SettingName]
