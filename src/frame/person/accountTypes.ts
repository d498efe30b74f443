/*
 * Maps the code of an account type to its texts and to the switch it may depend on. Both exported
 * functions share one lookup, so a code without an entry is neither offered nor named.
 */
import { $t, type Text } from '../../core/texts/texts'
import type { AccountStatusInfo, FunctionSwitches } from '../../core/settings/user'

interface AccountType {
  short: Text
  long: Text
  /** The function switch with which the broker offers it. */
  needs?: string
}

const accountTypes: Record<string, AccountType | undefined> = {
  C: { short: ['现金', '現金', 'Cash'], long: ['现金账户', '現金賬戶', 'Cash Account'] },
  M: { short: ['融资', '融資', 'Margin'], long: ['融资账户', '融資賬戶', 'Margin Account'] },
  U: alike(['美股期权', '美股期權', 'US Option'], 'order_usoption_account'),
  S: alike(['美股沽空', '美股沽空', 'US Short Sell'], 'order_us_short_account'),
}

function alike(text: Text, needs: string): AccountType {
  return { short: text, long: text, needs }
}

type Account = Pick<AccountStatusInfo, 'accountType'>
/**
 * A missing type becomes the text "undefined", which has no entry either.
 */
const typeOf = ({ accountType }: Account) => accountTypes[String(accountType)]

export function isOffered(account: Account, switches: FunctionSwitches['function']): boolean {
  const type = typeOf(account)
  // C and M have no `needs` and pass without a switch; U with no switches set gives false.
  return !!type && (!type.needs || !!switches[type.needs])
}

/** Nothing for a type that is not known here. */
export function accountTypeText(account: Account | undefined, length: 'short' | 'long'): string {
  const type = account && typeOf(account)
  return type ? $t(type[length]) : ''
}
