const ALPHABET = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789'

/** A version 4 identifier: 36 characters, lower-case hexadecimal. */
export function uuid(): string {
  let seed = Date.now() + performance.now()
  return 'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'.replace(/[xy]/g, (place) => {
    const digit = Math.floor((seed + 16 * Math.random()) % 16)
    seed = Math.floor(seed / 16)
    return (place === 'x' ? digit : (digit & 3) | 8).toString(16)
  })
}

export function randomString(length: number): string {
  return Array.from({ length }, () => ALPHABET[Math.floor(Math.random() * ALPHABET.length)]).join('')
}
