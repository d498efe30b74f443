import { $settingsStore } from './settings'

/** Which login the windows of this machine act for, and whose it is. */
interface StoredLogin {
  /** Of this login alone: the same user who logs in again has another. */
  id: string
  uuid: string
  /** When its user asked for it, in milliseconds since 1970: of the logins in several tabs the last one counts. */
  meantAt?: number
}

const KEY = 'login'

export const storedLogin = (): Partial<StoredLogin> => $settingsStore.get(KEY) ?? {}
export const storeLogin = (login: StoredLogin) => $settingsStore.put(KEY, login)
