/*
 * Builds the notice of when trading in an index option ends. The option's class and expiry cycle
 * pick a rule from a table, and the rule picks the text that follows the lead-in and the class.
 */
import { makeI18n } from '../core/texts/texts'
import type { QuoteRow } from '../net/records/quoteRow'

const t = makeI18n({
  leadIn: ['据交易所规定，', '據交易所規定，', 'Trading in '],
  /** Trading ends on the day before expiry. */
  day: [
    '仅交易至到期日T-1，到期后按照到期日开盘价结算。若遇休市，将再次按假期安排提前。',
    '僅交易至到期日T-1，到期後按照到期日開盤價結算。若遇休市，將再次按假期安排提前。',
    'Options will ordinarily cease on the business day  preceding the expiry day, and settles at the opening price of the expiry day.If the market is closed for the holidays, the date will be rescheduled.',
  ],
  /** It ends early on the day of expiry. */
  close: [
    '到期时将提前15分钟收盘。若遇休市，将再次按假期安排提前或推迟。',
    '到期時將提前15分鐘收盤。若遇休市，將再次按假期安排提前或推遲。',
    ' Options will ordinarily cease at 4:00 p.m. ET on the expiry day. If the market is closed for the holidays, the time will be rescheduled.',
  ],
})

/**
 * Both names are also keys of `t`, so a rule leads straight to its text.
 */
type Rule = 'day' | 'close'

/** By the option's class, for each of its two expiry cycles. */
const rules: Record<string, (Rule | undefined)[] | undefined> = {
  SPXW: ['close'],
  SPX: [undefined, 'day'],
  VIXW: ['day'],
  VIX: [undefined, 'day'],
  OEX: ['close', 'close'],
  DJX: ['day', 'day'],
  NDXP: ['close'],
  NDX: [undefined, 'day'],
  XSP: ['close', 'close'],
}

export function expiryNotice({ optionSymbol, maturityPeriodType = 0 }: Partial<QuoteRow>): string {
  const name = optionSymbol?.symbol ?? ''
  // Cycles count from 1 and the lists from 0: DJX in cycle 2 reads index 1. A missing cycle counts
  // as 0, reads index -1 and finds no rule.
  const rule = rules[name]?.[maturityPeriodType - 1]
  return rule ? t.leadIn + name + t[rule] : t.leadIn
}
