const SCHEMES = ['http:', 'https:', 'mailto:']

/**
 * Opens an address in the user's own browser or mail program. Addresses come from servers too, so one that
 * would start anything else does nothing.
 */
export function openExternal(address: string) {
  if (!URL.canParse(address)) return
  const { protocol, href } = new URL(address)
  if (!SCHEMES.includes(protocol)) return
  if (window.shellHost) window.shellHost.openExternal(href)
  else window.open(href, '_blank', 'noopener')
}
