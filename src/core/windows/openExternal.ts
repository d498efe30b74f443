import { QUICK } from '../timing'

const SCHEMES = ['http:', 'https:', 'mailto:']

/** An address such as "//host/page" takes the scheme of the page around it, and ours may be one of the program. */
export const withScheme = (address: string) => address.replace(/^\/\//, 'https://')

/** The address in its regular form, if it leads to a web page or a mail; others could start any program. */
export function readExternalAddress(address: string): string | undefined {
  if (!URL.canParse(address)) return
  const { protocol, href } = new URL(address)
  return SCHEMES.includes(protocol) ? href : undefined
}

let newest = { href: '', time: -Infinity }

/**
 * Opens an address in the user's own browser or mail program, and by a double click no second time. Any other kind of
 * address does nothing.
 */
export function openExternal(address: string) {
  const href = readExternalAddress(withScheme(address))
  if (!href) return
  const before = newest
  newest = { href, time: performance.now() }
  if (href === before.href && newest.time - before.time < QUICK) return
  if (window.shellHost) window.shellHost.openExternal(href)
  else window.open(href, '_blank', 'noopener')
}
