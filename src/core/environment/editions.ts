/** What an edition has otherwise than most. What the hosted edition has is told by `$env.isQuelvar`. */
export interface Edition {
  /** Application type, as the servers know the edition. */
  appType: number
  isDark?: boolean
  /** Title of the windows, in place of the one that the broker gives. */
  title?: string

  /** How many digits the number of a securities account has. */
  accountDigits?: number
  /** Passwords are never filled in for the user. */
  forgetsPasswords?: boolean
  /** Those of securities accounts are not even kept. */
  keepsNoAccountPasswords?: boolean
  /** The login tells of the broker's licence and asks to agree to his terms. */
  showsLicence?: boolean
  /** The login password is the one to trade with. */
  hasNoTradePassword?: boolean
  /** After half an hour without a click the user is logged out. */
  endsIdleLogins?: boolean

  /** For how many minutes trading can stay unlocked, to choose from. */
  unlockMinutes?: readonly number[]
  /** The order ticket asks for the trade password as it opens. */
  unlocksAtOnce?: boolean
  /** Past orders are those of seven days. */
  hasShortHistory?: boolean
  /** Names of functions that are on, whatever the broker says. */
  functions?: readonly string[]
  /** Keys of the columns of positions, in the order that holds until the user has his own. */
  positionColumns?: string
}

export const editions: Readonly<Record<string, Edition>> = {
  corvane: { appType: 999 },
  brelvant: { appType: 45 },
  ossiter: { appType: 23 },
  lumbra: { appType: 25 },
  valtish: { appType: 26, unlockMinutes: [15, 30], hasShortHistory: true },
  poltiva: { appType: 28, isDark: true },
  ismor: { appType: 30 },
  trandel: { appType: 32 },
  dremmon: {
    appType: 34,
    title: 'Dremmon國際',
    unlocksAtOnce: true,
    functions: [
      'order_time_day',
      'order_time_gtd',
      'order_time_fok',
      'order_time_fak',
      'ayers_condition_rises_to_trigger_price',
      'ayers_condition_falls_to_trigger_price',
      'condition_gtdorder',
      'condition_hkmkt',
    ],
  },
  golva: { appType: 35 },
  norbe: {
    appType: 39,
    accountDigits: 6,
    forgetsPasswords: true,
    showsLicence: true,
    hasNoTradePassword: true,
    endsIdleLogins: true,
  },
  k708: { appType: 45 },
  sarpetto: { appType: 52 },
  vurdi: { appType: 54 },
  pemlor: { appType: 56 },
  dascon: { appType: 60 },
  ostravine: { appType: 62 },
  bellwin: { appType: 63 },
  t3marvelon: { appType: 65 },
  kelb: {
    appType: 70,
    keepsNoAccountPasswords: true,
    positionColumns:
      'operateBtnList|stockName|stockCode|costPrice|latestPrice|currentAmount|marketValueRate|marketValue|' +
      'todayHoldingBalance|todayHoldingBalancePercent|holdingBalance|holdingBalancePercent|frozenAmount|market|' +
      'loanPercent|assetRate|enableAmount|canUseAmount|todayBuyAmount|currency',
  },
  quelvar: { appType: 71, isDark: true },
  zenko: { appType: 86 },
  plovarin: { appType: 87 },
  ferni: { appType: 94 },
}

/** Codes that stand for another. */
export const editionAliases: Record<string, string> = { wendlock: 'norbe' }
