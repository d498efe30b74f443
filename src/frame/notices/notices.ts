import { $settingsStore } from '../../core/settings/settings'
import { openExternal } from '../../core/windows/openExternal'
import type { NoticeMessage } from '../../net/trade/brokerInfoApi'
import { tradeApi } from '../../net/trade/tradeApi'
import { $alert } from '../../ui/dialogs/messageBox'
import { readPushPloy, type PushPloy } from '../pushPloy'

/** What a click on a notice does. */
const SHOW_TEXT = 2
const OPEN_PAGE = 3

/** The main window, as the server knows it. */
const PAGE = 'lumoDesk-goto://main_optstocks'

const REMEMBERED = 100
const readRemoved = () => $settingsStore.get('removeNoticeList')

export type Notice = Omit<NoticeMessage, 'pushPloy'> & { pushPloy: PushPloy }

/** The notices that the user has not closed. */
export async function fetchNotices(): Promise<Notice[]> {
  const { list } = await tradeApi.getNoteMsg({ pageUrl: PAGE })
  const removed = readRemoved()
  return list
    .filter(({ msgId }) => !removed.includes(msgId))
    .map((notice) => ({ ...notice, pushPloy: readPushPloy(notice.pushPloy) }))
}

/** It does not come back. */
export function rememberRemoved({ msgId }: Notice) {
  $settingsStore.put('removeNoticeList', [...readRemoved(), msgId].slice(-REMEMBERED))
}

export const canOpen = ({ pushPloy: { clickResult } }: Notice) =>
  clickResult === SHOW_TEXT || clickResult === OPEN_PAGE

export function openNotice({ pushPloy: { clickResult, content, jumpPageUrl } }: Notice) {
  if (clickResult === SHOW_TEXT)
    void $alert(content, '', {
      customClass: 'el-message-box-ex el-message-box__title-empty msg-left',
      customStyle: { '--el-messagebox-width': '600px' },
    })
  if (clickResult === OPEN_PAGE) openExternal(readAddress(jumpPageUrl))
}

/** The address of a page, which may come encoded inside one for the phone client. */
export function readAddress(jumpPageUrl = ''): string {
  const address = jumpPageUrl.replace(/^lumodesk-goto:\/\/webview\?url=/i, '')
  try {
    return decodeURIComponent(address)
  } catch {
    return address
  }
}
