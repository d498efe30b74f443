/** A parameter of the page's address. */
export function getUrlParam(name: string, search = location.search): string | undefined {
  const found = new RegExp(`(?:^|&)${name}=([^&]*)`).exec(search.replace(/^\?/, ''))
  return found ? unescape(found[1]!) : undefined
}

/** A parameter from the user agent ("name/value"), else from the page's address. */
export function getUaParam(name: string, userAgent = navigator.userAgent, search = location.search): string {
  const found = new RegExp(`(?:^|\\s)${name}/(\\S*)`).exec(userAgent)
  return found?.[1] || getUrlParam(name, search) || ''
}

/** The address with a query parameter set. Nothing is encoded. */
export function setUrlParam(address: string, key: string | number, value: unknown): string {
  if (!address) throw new Error('no address')
  const [, base, query, fragment] = /^([^?#]*)(\?[^#]*)?(#.*)?$/s.exec(address)!
  const pairs = (query ?? '').slice(1).split('&').filter(Boolean)
  const own = `${key}=${value}`
  const isOwn = (pair: string) => pair.split('=')[0] === String(key)
  const next = pairs.some(isOwn) ? pairs.map((pair) => (isOwn(pair) ? own : pair)) : [...pairs, own]
  return `${base}?${next.join('&')}${fragment ?? ''}`
}
