import { $env } from '../../core/env'
import { $settingsStore } from '../../core/settings'
import { decryptText, encryptText } from '../../core/textCipher'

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

/** Each field is encrypted for itself, and an empty one stays empty. */
const inEachField = (account: CachedLoginAccount, change: (text: string) => string) =>
  Object.fromEntries(
    Object.entries(account).map(([field, text]) => [field, text && change(text)]),
  ) as unknown as CachedLoginAccount

let accounts: CachedLoginAccount[] | undefined

function readAccounts(): CachedLoginAccount[] {
  const stored: CachedLoginAccount[] = JSON.parse($settingsStore.get<string>(KEY) || '[]')
  return stored.flatMap((account) => {
    try {
      const readable = inEachField(account, decryptText)
      return $env.brokerCode === 'norbe' ? { ...readable, pwd: '' } : readable
    } catch (error) {
      console.error('---------->ORDINARY-USER', error)
      return []
    }
  })
}

export function getCachedAccounts(byPhone = true): CachedLoginAccount[] {
  accounts ??= readAccounts()
  return accounts.filter(({ by }) => by === (byPhone ? '' : 'accountNumber'))
}

/** Adds an account, or takes over the new password of one that is known. */
export function saveCachedAccount(account: Partial<CachedLoginAccount>, byPhone = true) {
  const field = byPhone ? 'phone' : 'accountNumber'
  const known = getCachedAccounts(byPhone).find((one) => one[field] === account[field])
  if (known) known.pwd = account.pwd ?? ''
  else
    accounts!.push({
      by: byPhone ? '' : 'accountNumber',
      accountNumber: '',
      areaCode: '',
      phone: '',
      pwd: '',
      nickname: '',
      ...account,
    })
  $settingsStore.put(KEY, JSON.stringify(accounts!.map((one) => inEachField(one, encryptText))))
}
