import type { OtpType } from '../../src/net/trade/loginApi'
import type { LayoutConfigEntry } from '../../src/net/trade/userApi'
import type { PastKind } from './trading/past'

export type Currency = 'HKD' | 'USD' | 'CNY'

export interface User {
  /** What a login with this user shows. */
  shows: string
  uuid: string
  areaCode: string
  phoneNumber: string
  /** 0 a person, 1 an institution. */
  userType: 0 | 1
  nickname: string
  email: string
  /** Broker of the user, when it is not the one that the client is built for. */
  appType?: number
  /** Empty: none set yet. */
  loginPassword: string
  secondFactors: OtpType[]
  /** Devices that have given the login password. Without the list every device counts as known. */
  knownDevices?: Set<string>
  /** Name by which the user, not the client, logs in to the fund account. */
  loginUserId: string
  /** Six digits; empty: none set yet. */
  tradePassword: string
  wrongTradePasswords: number
  tradeUnlockTime: number
  idNumber: string
  quotes: 'delayed' | 'basic' | 'realTime' | 'consolidated'
  /** What the user has agreed to, as bits of `extendStatusBit`. */
  confirmed: number
  layouts: LayoutConfigEntry[]
  mayTradeOptions: boolean
  /** In the edition quelvar: trades need no password. */
  secreFree: boolean
  /** The first one is where a login starts. None: no account opened yet. */
  clients: Client[]
}

export const Confirmed = { greyMarket: 1 << 5, usStatement: 1 << 10, clientCode: 1 << 11, usNight: 1 << 12 }

/** A customer number of the broker, with its own password and fund accounts. */
export interface Client {
  clientId: string
  clientName: string
  email: string
  password: string
  mustChangePassword: boolean
  accounts: FundAccount[]
}

export interface FundAccount {
  fundAccount: string
  /** Cash, margin, US options, US short selling. */
  accountType: 'C' | 'M' | 'U' | 'S'
  /** The user has logged in to it before. */
  authStatus: boolean
  /** What is in it when practice begins. */
  cash: Record<Currency, number>
  /** What it has done before; mostly the usual. */
  past?: PastKind
}

/** What all practice users have in common until they change it. */
export const practiceSecrets = { password: 'practice1', tradePassword: '123456', idNumber: 'A1234563' }

/** The last digits of the number tell the type. */
const accountNumbers = { C: '01', M: '02', S: '03', U: '04' }

const fortune = { HKD: 50_000_000, USD: 5_000_000, CNY: 5_000_000 }

/** The practice users. practice/README.md lists them for people. */
export const practiceUsers: User[] = [
  user('60000001', '陈大文', 'everything ready, real-time quotes: the one to begin with'),
  user('60000002', '李新机', 'new device: after the SMS code the login password is asked for', {
    knownDevices: new Set(),
  }),
  user('60000003', '黄多户', 'several clients, 800003 and 810003: the login asks which', {
    clients: [client('800003'), client('810003', { accounts: accounts('810003', { authStatus: false }) })],
  }),
  user('60000004', '周两用', 'a phone number of a person and of an institution: this is the person'),
  user('60000004', '大名贸易有限公司', 'the institution with the same phone number', {
    userType: 1,
    clients: [client('810004')],
  }),
  user('60000005', '吴双重', 'second factor by SMS or e-mail after a password login', {
    secondFactors: ['SMS', 'EMAIL'],
  }),
  user('60000006', '郑令牌', 'second factor by token after a password login', { secondFactors: ['TOKEN'] }),
  user('60000007', '冯改密', 'securities-account login demands a new password first', {
    clients: [client('800007', { mustChangePassword: true })],
  }),
  user('60000008', '褚无密', 'no login password yet: an SMS login asks to set one', { loginPassword: '' }),
  user('60000009', '卫未设', 'no trade password yet', { tradePassword: '' }),
  user('60000010', '蒋锁定', 'trade password locked after too many wrong ones', { wrongTradePasswords: 5 }),
  user('60000011', '沈未开', 'no account opened yet', { clients: [] }),
  user('60000012', '韩首登', 'never logged in to the fund account', {
    clients: [client('800012', { accounts: accounts('800012', { authStatus: false }) })],
  }),
  user('60000013', '杨名登', 'never logged in to the fund account either, and does so by a user name', {
    loginUserId: 'yang13',
    clients: [client('800013', { accounts: accounts('800013', { authStatus: false }) })],
  }),
  user('60000014', '朱延时', 'delayed quotes', { quotes: 'delayed' }),
  user('60000015', '秦基本', 'basic Hong Kong quotes, refreshed by hand', { quotes: 'basic' }),
  user('60000016', '许综合', 'consolidated US quotes, for which the exchanges still want a statement', {
    quotes: 'consolidated',
    confirmed: 0,
  }),
  user('60000017', '何别家', 'customer of the further site of the broker', { appType: 68 }),
  user('60000018', '吕缺钱', 'little cash: most orders cost more than there is', {
    clients: [
      client('800018', { accounts: accounts('800018', { cash: { HKD: 9000, USD: 150, CNY: 800 } }) }),
    ],
  }),
  user('60000019', '施新手', 'has never traded: no orders, no positions', {
    clients: [client('800019', { accounts: accounts('800019', { past: 'none' }) })],
  }),
  user('60000020', '张大户', '500 positions, and 1,000 orders of today', {
    clients: [client('800020', { accounts: accounts('800020', { cash: fortune, past: 'many' }) })],
  }),
  user('60000021', '孔沽空', 'may sell US stocks short, and has done so', {
    clients: [client('800021', { accounts: [account('800021', 'S', { past: 'short' })] })],
  }),
  user('60000022', '曹期权', 'US options, one of them about to be exercised', {
    clients: [client('800022', { accounts: [account('800022', 'U', { past: 'options' })] })],
  }),
  user('60000023', '严百样', 'orders and conditions in every state, attached orders, funds and bonds', {
    clients: [client('800023', { accounts: accounts('800023', { past: 'mixed' }) })],
  }),
  user('60000024', '华无权', 'may not trade US options yet', { mayTradeOptions: false }),
]

export const howToLogIn = ({ clients: [client] }: User) =>
  `account ${client!.clientId} and password ${client!.password}`

function user(phoneNumber: string, nickname: string, shows: string, part: Partial<User> = {}): User {
  const { userType = 0 } = part
  return {
    shows,
    uuid: `852${phoneNumber}${userType}`,
    areaCode: '852',
    phoneNumber,
    userType,
    nickname,
    email: `user${phoneNumber.slice(-2)}@practice.example`,
    loginPassword: practiceSecrets.password,
    secondFactors: [],
    loginUserId: '',
    tradePassword: practiceSecrets.tradePassword,
    wrongTradePasswords: 0,
    tradeUnlockTime: 30,
    idNumber: practiceSecrets.idNumber,
    quotes: 'realTime',
    confirmed: Confirmed.usStatement,
    layouts: [],
    mayTradeOptions: true,
    secreFree: false,
    clients: [client(`8000${phoneNumber.slice(-2)}`)],
    ...part,
  }
}

function client(clientId: string, part: Partial<Client> = {}): Client {
  return {
    clientId,
    clientName: `Client ${clientId}`,
    email: `client${clientId}@practice.example`,
    password: practiceSecrets.password,
    mustChangePassword: false,
    accounts: accounts(clientId),
    ...part,
  }
}

function accounts(clientId: string, part?: Partial<FundAccount>): FundAccount[] {
  return [account(clientId, 'C', part), account(clientId, 'M', part)]
}

function account(
  clientId: string,
  accountType: FundAccount['accountType'],
  part: Partial<FundAccount> = {},
): FundAccount {
  return {
    fundAccount: clientId + accountNumbers[accountType],
    accountType,
    authStatus: true,
    cash: { HKD: 1_000_000, USD: 200_000, CNY: 500_000 },
    ...part,
  }
}
