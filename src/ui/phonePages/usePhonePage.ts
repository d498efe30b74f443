import { computed, onScopeDispose, ref, watch } from 'vue'
import { $bus } from '../../core/session/bus'
import { $env } from '../../core/environment/env'
import { setUrlParam } from '../../core/platform/pageParams'
import { $t, type Text } from '../../core/texts/texts'
import { tradeApi } from '../../net/trade/tradeApi'
import { $message } from '../dialogs/toast'

const NO_LOGIN: Text = ['获取登录态失败', '獲取登錄狀態失敗', 'The page could not be told who you are']

export interface PhonePage {
  /** Path on the broker's web host, or with `thirdUrl` the full address of another site. */
  url: string
  /** The page opens with the user logged in. */
  needLogin?: boolean
  thirdUrl?: boolean
}

interface Options {
  /** The view can name itself to the page; else the page learns of its surroundings by its address. */
  hasUserAgent: boolean
  getTokenKey?: () => Promise<string>
}

/** The address that a view of one of the broker's web pages loads; empty while there is nothing to show. */
export function usePhonePage(page: PhonePage, { hasUserAgent, getTokenKey = tradeApi.getTokenKey }: Options) {
  const address = ref('')

  const parameters = computed(() => [
    ['appType', $bus.appType],
    ['langType', $env.langType],
    ['platform', 'mq-pc'],
    ['fundAccount', $bus.fundAccount],
  ])
  /** The account number is for the broker alone. */
  const userAgent = computed(() => {
    const told = parameters.value.filter(([name]) => name !== 'fundAccount' || !page.thirdUrl)
    return [navigator.userAgent, ...told.map(([name, value]) => `${name}/${value}`)].join(' ')
  })

  const pageAddress = computed(() => {
    if (page.thirdUrl) return page.url
    // The slash keeps a path from lengthening the host's name: the login goes to the broker alone.
    const own = $bus.h5Host + page.url.replace(/^\/?/, '/')
    if (hasUserAgent) return own
    return parameters.value.reduce((all, [name, value]) => setUrlParam(all, `${name}`, value), own)
  })

  /** The page could not be told who the user is. */
  const isUnknown = ref(false)
  /** What tells the broker's web host who the user is; nothing: the page opens without login. */
  async function askForHandOff(isWanted: () => boolean) {
    isUnknown.value = false
    if (page.thirdUrl || !page.needLogin) return
    if ($env.isQuelvar) return `zvUserToken=${$bus.zvUserToken}&zvTradeToken=${$bus.zvTradeToken}`
    try {
      return `tokenKey=${await getTokenKey()}`
    } catch {
      if (!isWanted()) return
      isUnknown.value = true
      $message($t(NO_LOGIN))
    }
  }

  let newest: object | undefined
  async function open() {
    const turn = (newest = {})
    address.value = ''
    const handOff = await askForHandOff(() => turn === newest)
    if (turn !== newest) return
    address.value = handOff
      ? `${$env.h5Host}/hqzx/redirect/token-key.html?${handOff}&targetUrl=${encodeURIComponent(pageAddress.value)}`
      : pageAddress.value
  }
  void open()
  onScopeDispose(() => (newest = undefined))
  watch(pageAddress, (next) => {
    if (address.value) address.value = next
  })

  return { address, pageAddress, userAgent, isUnknown, open }
}
