import { $bus } from '../../core/session/bus'
import { openExternal } from '../../core/windows/openExternal'
import { getUrlParam } from '../../core/platform/pageParams'
import { MsgType } from '../../net/calls/messageCenterApi'
import { useOpenStock } from '../../quote'
import type { ShownMessage } from './useInboxMessages'

/** The stock that the address of a price alert names in its query. */
export function stockOf(jumpPageUrl = ''): string | undefined {
  const query = jumpPageUrl.slice(jumpPageUrl.indexOf('?') + 1)
  const [market, code] = [getUrlParam('market', query), getUrlParam('code', query)]
  return market && code && market + code
}

/** Links open outside the client; a price alert leads to its stock. */
export function useMessageClick() {
  const openStock = useOpenStock()

  return ({ target }: Event, { msgType, pushPloy }: ShownMessage) => {
    const address = (target as Element).closest('[data-href]')?.getAttribute('data-href')
    if (address) return openExternal(address)

    const stockId = msgType === MsgType.priceAlert && stockOf(pushPloy.jumpPageUrl)
    if (!stockId) return
    openStock(stockId)
    $bus.inboxDialogData = { showInboxDialog: false, msgtype: MsgType.system }
  }
}
