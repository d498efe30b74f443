import { $bus } from '../core/session/bus'
import { openExternal } from '../core/windows/openExternal'
import { oneAtATime } from '../core/timing'
import { failureText } from '../net/http/httpClient'
import { tradeApi } from '../net/trade/tradeApi'
import { openPhoneDialog } from '../ui/phonePages/openPhoneDialog'
import { $message } from '../ui/dialogs/toast'

/** A page of the broker's, or of somebody else, for which he puts a picture here. */
interface ServiceLink {
  name: string
  link: string
  logo: string
  logoDarkMode?: string
  isPcShow: boolean
  jumpType?: string
}

/** A kind of jump that only phones know. */
const ON_PHONES = '2'

export async function loadServiceLinks(): Promise<ServiceLink[]> {
  const { linkList = [] } = await tradeApi.getAppSystemInfo<{ linkList?: ServiceLink[] }>({
    serviceId: 'GNPZ',
  })
  return linkList.filter(
    ({ link, isPcShow, jumpType }) =>
      isPcShow && jumpType !== ON_PHONES && /^https?:\/\//i.test(link) && URL.canParse(link),
  )
}

/** What of an address follows the broker's own host; nothing for every other site, however it is called. */
export function pathAtBroker(link: string, host = $bus.h5Host): string | undefined {
  const rest = host && link.startsWith(host) ? link.slice(host.length) : undefined
  return rest === '' || (rest && /^[/?#]/.test(rest)) ? rest : undefined
}

/** Nobody on the way can read what is sent there: the line is encrypted, or ends on this machine. */
function isPrivate(link: string): boolean {
  const { protocol, hostname } = new URL(link)
  return protocol === 'https:' || /^(.+\.)?localhost$|^127\.0\.0\.1$/.test(hostname)
}

/** No browser shows one in the frame of a dialog. */
const isPdf = (link: string) => /\.pdf$/i.test(new URL(link).pathname)

const wantsLogin = (link: string) => /\{(clientId|token)\}/.test(link) && isPrivate(link)

export const openServiceLink = oneAtATime(async ({ name, link }: ServiceLink) => {
  const path = isPdf(link) ? undefined : pathAtBroker(link)
  if (path !== undefined) return openPhoneDialog({ title: name, url: path })
  try {
    const { clientId, sessionKey } = wantsLogin(link)
      ? await tradeApi.getSessionKey({})
      : { clientId: '', sessionKey: '' }
    const url = link
      .replaceAll('{clientId}', encodeURIComponent(clientId))
      .replaceAll('{token}', encodeURIComponent(sessionKey))
    if (isPdf(url)) openExternal(url)
    else openPhoneDialog({ title: name, url, thirdUrl: true })
  } catch (error) {
    $message(failureText(error))
  }
})
