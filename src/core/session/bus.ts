import { reactive, watch } from 'vue'
import { createEvents, type BusEvents } from './busEvents'
import { closeSmallPage } from '../windows/closeSmallPage'
import { $env } from '../environment/env'
import { getUrlParam } from '../platform/pageParams'
import { onChangeElsewhere, platform } from '../platform/platform'
import { $settingsStore } from '../settings/settings'
import { storedLogin } from '../settings/storedLogin'
import type { ReadSetting, SettingName, SettingValue } from '../settings/storedSettings'
import type {
  AccountStatusInfo,
  BrokerInfo,
  FunctionSwitches,
  GreyStock,
  QuoteRights,
  UserClientInfo,
} from '../settings/user'

const urlNumber = (name: string) => parseInt(getUrlParam(name) ?? '') || 0

/** The fields of a session with the values that a new window starts with. */
function initialState() {
  const token = $settingsStore.getSecret('secret-auth') ?? ''
  return {
    /** Server clock in milliseconds. */
    serverTime: Date.now(),
    publicIp: '',

    token,
    /** The servers have told who the user is. Before they do, the last record of him may serve. */
    isUserConfirmed: false,
    uuid: (token && storedLogin().uuid) || '',
    areaCode: '',
    phoneNumber: '',
    email: undefined as string | undefined,
    userType: 0,
    nickname: '',
    avatar: undefined as string | undefined,
    /** The user's number in the account system of the maker's group. */
    marloeNo: '',
    userClientInfolist: [] as UserClientInfo[],
    clientId: '',
    /** Of the user's broker. Before a login nobody is the customer of another than that of the build. */
    appType: (token && $settingsStore.get('appType')) || $env.appType,

    openedAccount: false,
    accountStatusInfoList: [] as AccountStatusInfo[],
    fundAccount: '',
    isInstitutionalMa: false,
    /** How trade access is unlocked: "client" by fund account and password, else by `loginUserId`. */
    authMode: 'client',
    loginUserId: '',
    /** The fund account is logged in. */
    authStatus: false,
    /** A trade password is set. */
    tradePassword: false,
    /** Minutes for which the trade password unlocks trading. */
    tradeUnlockTime: 480,
    tradeLocked: true,
    extendStatusBit: 0,
    needBcanCodeBit: 0,
    showFastTradeAmount: true,

    /** Quote token: authorises quote requests and the push connection. */
    userQuotaInfo: '',
    quotationInfos: undefined as QuoteRights | undefined,
    highestQuotationInfos: undefined as QuoteRights | undefined,
    hkQuoteLevel: 0 as number | undefined,
    usQuoteLevel: 0 as number | undefined,
    hsQuoteLevel: 2,
    usoQuoteLevel: 0,
    usArcaQuoteLevel: 0,
    usaThreeQuoteLevel: 0,
    usaNationQuoteLevel: 0,
    hkQuoteLevelHighest: 0 as number | undefined,
    usQuoteLevelHighest: 0 as number | undefined,
    usoQuoteLevelHighest: 0,
    usaThreeQuoteLevelHighest: 0,
    /** US session of the one-day and five-day charts. */
    preAfterSession1: undefined as number | undefined,
    preAfterSession5: undefined as number | undefined,
    /** The first of them is the user's choice. Until then the line of the day follows the market. */
    isUsSessionChosen: false,
    recentStockList: [] as string[],
    greyList: [] as GreyStock[],

    fucCfgData: { function: {}, extendData: {} } as FunctionSwitches,
    brokerInfo: undefined as BrokerInfo | undefined,

    showQuoteDialog: false,
    showUsStockStatementDialog: false,
    usStockStatmentStatus: true,
    inboxDialogData: { showInboxDialog: false, msgtype: 1 },
    remindPriceData: { showDialog: false },
    isMaximized: false,
    netWorkError: false,
    /** Undefined until the first connection: nobody has heard of anything before it, nor is it missed yet. */
    socketClosed: undefined as boolean | undefined,

    // What the page that hosts the edition quelvar hands over.
    zvQuoteKicked: $settingsStore.get('zvQuoteKicked'),
    zvUsLevel: urlNumber('usLevel'),
    zvUsoLevel: urlNumber('usoLevel'),
    zvUserLevel: urlNumber('userLevel'),
    zvUserToken: getUrlParam('accessToken') ?? '',
    zvTradeToken: platform.build.hosts.quelvar.uat.includes(location.host)
      ? (getUrlParam('zvglobalsess') ?? '')
      : '',
    zvTradeId: getUrlParam('tradeId') ?? '',
    zvSettingSecreFree: true,
    zvSettingAmendment: true,
    zvSettingOrders: true,
    zvCostPrice: '0',
  }
}

/** The lowest bit has position 1. */
const bitOf = (bits: number, position: number) => (bits >> (position - 1)) & 1

const initial = initialState()

/** What the window knows of its user and session, and the events that pass between its parts. */
export const $bus = reactive({
  ...structuredClone(initial),
  ...createEvents<BusEvents>(),

  get h5Host(): string {
    return $env.brokerHostsOf(this.appType).h5Host
  },
  get jyBrokerHost(): string {
    return $env.brokerHostsOf(this.appType).jyBrokerHost
  },
  get isLogin(): boolean {
    return this.token !== ''
  },
  get isUsRealTime(): boolean {
    return this.usQuoteLevel === 2 || this.usaNationQuoteLevel === 1
  },
  get skipUsStockMarketStatement(): number {
    return bitOf(this.extendStatusBit, 11)
  },
  get isConfirmedBcanCode(): number {
    return bitOf(this.extendStatusBit, 12)
  },
  get ignoreNightConfirm(): number {
    return bitOf(this.extendStatusBit, 13)
  },
  get isNeedBcanCode(): number {
    return bitOf(this.needBcanCodeBit, 2)
  },
  get setting_2FA(): boolean {
    return !!this.fucCfgData.function.setting_2FA
  },
  /** Source of grey-market quotes. */
  get greyMarket(): 1 | 2 | 100 {
    const switches = this.fucCfgData.function
    return switches.stock_grey_quote_huili ? 1 : switches.stock_grey_quote_futu ? 2 : 100
  },
  get currentAccount(): AccountStatusInfo | undefined {
    return this.accountStatusInfoList.find((account) => account.fundAccount === this.fundAccount)
  },

  /** Ends the session of this window; the login window takes over unless the program is about to quit. */
  clearUserInfo({ exitProgram = false } = {}) {
    this.removeStorage('selfStock')
    for (const key of ['secret-auth', 'login', 'selfStock', 'userInfoAggregation', 'userToken'])
      $settingsStore.remove(key)
    const { tradeUnlockTime: _kept, ...fresh } = structuredClone(initial)
    Object.assign(this, fresh, { uuid: '', token: '' })

    if (!$env.isWeb) {
      if (!exitProgram) window.callShellBridge?.mainWindowClose()
    } else if (!$env.isQuelvar && !closeSmallPage()) {
      const nonce = Math.floor(Math.random() * 1e8).toString(36)
      location.replace(`${location.pathname}?r=${nonce}#/login`)
    }
  },

  /** Settings that each user has for himself. */
  putStorage<Name extends SettingName>(name: Name, value: SettingValue<Name>, days?: number) {
    $settingsStore.put(name, value, { days, user: this.uuid })
  },
  getStorage<Name extends SettingName>(name: Name): ReadSetting<Name> {
    return $settingsStore.get(name, this.uuid)
  },
  removeStorage(name: SettingName) {
    $settingsStore.remove(name, this.uuid)
  },
  /** Tells as soon as another user has come, and when another window has changed the setting. */
  followStorage(name: SettingName, listener: () => void) {
    watch(() => this.uuid, listener, { flush: 'sync' })
    onChangeElsewhere([name], listener)
  },
})

export type Bus = typeof $bus

/** Older versions kept them for all users of the machine together: they are for the first who comes now. */
const ONCE_SHARED = ['shortcutKeyList', 'common-quantity'] as const
watch(
  () => $bus.uuid,
  (user) => user && ONCE_SHARED.forEach((name) => $settingsStore.handOver(name, user)),
  { immediate: true, flush: 'sync' },
)
watch(
  () => $bus.zvQuoteKicked,
  (kicked) => $settingsStore.put('zvQuoteKicked', kicked ? 1 : 0),
)
watch(
  () => $bus.userQuotaInfo,
  (token) => $bus.$emit('userQuotaInfoChange', token),
)
