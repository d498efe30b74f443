import type { Phone } from './lookupPhoneBroker'

const MOST_DIGITS = 11
const FEWEST_DIGITS = 8

/**
 * A phone number as people type it, or paste it from a contact such as "+852 6000 0001". Its own area code takes the
 * place of the chosen one.
 */
export function readPhone(text: string, areaCode: string, areaCodes: string[]): Phone {
  const digits = text.replace(/\D/g, '')
  const [, prefix] = /^[\s(]*(\+|00)/.exec(text) ?? []
  if (!prefix) return { areaCode, phoneNumber: withoutAreaCode(text.trim(), digits, areaCode) }

  const number = prefix === '+' ? digits : digits.slice(2)
  const [own] = [areaCode, ...areaCodes]
    .filter((code) => number.startsWith(code))
    .sort((a, b) => b.length - a.length)
  if (!own) return { areaCode, phoneNumber: prefix + number } // still being typed
  return { areaCode: own, phoneNumber: number.slice(own.length).slice(0, MOST_DIGITS) }
}

/** Without a "+", the area code tells itself by the gap behind it, or by more digits than a number has. */
function withoutAreaCode(text: string, digits: string, areaCode: string) {
  const rest = digits.slice(areaCode.length)
  const hasCode = isApart(text, areaCode) || (digits.startsWith(areaCode) && digits.length > MOST_DIGITS)
  return (hasCode && rest.length >= FEWEST_DIGITS ? rest : digits).slice(0, MOST_DIGITS)
}

/** There is a gap behind the area code. */
export const isApart = (text: string, areaCode: string) =>
  text.startsWith(areaCode) && /^\D/.test(text.slice(areaCode.length))
