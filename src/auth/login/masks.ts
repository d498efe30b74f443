/** So much of a phone number as its owner recognises: an 11-digit one without its fourth to seventh digit. */
export function maskPhoneNumber(phoneNumber?: string): string {
  return (phoneNumber ?? '').replace(/.{1,4}(?=.{4}$)/, (hidden) => '*'.repeat(hidden.length))
}

/** Hides the name before the "@", but for its first three characters, or the first one of a short name. */
export function maskEmail(email?: string): string {
  const [name = '', ...domain] = (email ?? '').split('@')
  const shown = name.slice(0, name.length > 3 ? 3 : 1)
  return [shown.padEnd(name.length, '*'), ...domain].join('@')
}
