import { shallowRef } from 'vue'
import { $env } from '../../core/environment/env'
import { $settingsStore } from '../../core/settings/settings'
import { decryptText, encryptText } from '../../core/settings/textCipher'

/** An account that the user lets this machine remember. */
export interface CachedLoginAccount {
  /** Empty for an account by phone, else "accountNumber". */
  by: '' | 'accountNumber'
  accountNumber: string
  areaCode: string
  phone: string
  pwd: string
  nickname: string
}

const KEY = 'ORDINARY-USER'
const EMPTY: CachedLoginAccount = {
  by: '',
  accountNumber: '',
  areaCode: '',
  phone: '',
  pwd: '',
  nickname: '',
}

/** Each field is encrypted for itself, and an empty one stays empty. */
const inEachField = (account: CachedLoginAccount, change: (text: string) => string) =>
  Object.fromEntries(
    Object.entries(account).map(([field, text]) => [field, text ? change(text) : '']),
  ) as unknown as CachedLoginAccount

/** All forms of the window show the same list. */
const accounts = shallowRef(readAccounts())

function readAccounts(): CachedLoginAccount[] {
  try {
    const stored: CachedLoginAccount[] = JSON.parse($settingsStore.get(KEY))
    return stored.flatMap(readAccount)
  } catch (error) {
    return skip(error)
  }
}

function readAccount(account: CachedLoginAccount): CachedLoginAccount[] {
  try {
    const readable = { ...EMPTY, ...inEachField(account, decryptText) }
    return [$env.edition.forgetsPasswords ? { ...readable, pwd: '' } : readable]
  } catch (error) {
    return skip(error)
  }
}

/** What was stored may be damaged; the user can still type. */
function skip(error: unknown): [] {
  console.error('---------->ORDINARY-USER', error)
  return []
}

/** As they are stored now: another tab may have changed them. */
const freshAccounts = () => (accounts.value = readAccounts())

export const getCachedAccounts = (byPhone = true) =>
  accounts.value.filter(({ by }) => by === (byPhone ? '' : 'accountNumber'))

const isSame = (one: CachedLoginAccount, other: CachedLoginAccount) =>
  one.by === other.by && one.phone === other.phone && one.accountNumber === other.accountNumber

/** After a login: keeps the account if its user has ticked the box for that, else forgets it. */
export function rememberAccount(isWanted: boolean, account: Partial<CachedLoginAccount>) {
  if (isWanted) saveLoginAccount(account)
  else deleteLoginAccount(account)
}

/** Adds an account, or takes over the new password of one that is known. */
export function saveLoginAccount(account: Partial<CachedLoginAccount>) {
  const saved = { ...EMPTY, ...account }
  if ($env.edition.forgetsPasswords) saved.pwd = ''
  const all = freshAccounts()
  const known = all.find((one) => isSame(one, saved))
  if (!known) return storeAccounts([...all, saved])
  storeAccounts(all.map((one) => (one === known ? { ...known, pwd: saved.pwd } : one)))
}

export function deleteLoginAccount(account: Partial<CachedLoginAccount>) {
  storeAccounts(freshAccounts().filter((one) => !isSame(one, { ...EMPTY, ...account })))
}

function storeAccounts(list: CachedLoginAccount[]) {
  accounts.value = list
  $settingsStore.put(KEY, JSON.stringify(list.map((account) => inEachField(account, encryptText))))
}
