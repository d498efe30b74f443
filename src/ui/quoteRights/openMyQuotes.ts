import { $env } from '../../core/environment/env'
import { postToHostPage } from '../../core/platform/hostPage'
import { $t } from '../../core/texts/texts'
import { openPhoneDialog } from '../phonePages/openPhoneDialog'

/** Where the user buys quote rights. `place`: the part of that page to begin with. */
export function openMyQuotes(place = '', title: string = $t(['我的行情', '我的行情', 'My Quotes'])) {
  if ($env.isQuelvar) postToHostPage({ action: 'openQuotePurchase' })
  else
    openPhoneDialog({
      url: `/transaction/marketing/quotes.html${place}`,
      title,
    })
}
