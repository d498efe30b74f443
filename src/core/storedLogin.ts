import { $settingsStore } from './settings'

/** Which login the windows of this machine act for, and whose it is. */
interface StoredLogin {
  /** Of this login alone: the same user who logs in again has another. */
  id: string
  uuid: string
}

const KEY = 'login'

export const storedLogin = (): Partial<StoredLogin> => $settingsStore.get(KEY) ?? {}
export const storeLogin = (login: StoredLogin) => $settingsStore.put(KEY, login)
