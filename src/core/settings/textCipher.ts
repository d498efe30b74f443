import { decryptWithPassphrase, encryptWithPassphrase } from '../cipher'
import { platform } from '../platform/platform'

const passphrase = platform.build.settingsPassphrase

/** Turns a text into one that may stand in the settings file, such as the password of a saved account. */
export function encryptText(text: string): string {
  return encryptWithPassphrase(text, passphrase)
}

/** Throws for a text that `encryptText` didn't make. */
export function decryptText(text: string): string {
  return decryptWithPassphrase(text, passphrase)
}
