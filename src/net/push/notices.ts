import { $bus } from '../../core/bus'
import { $env } from '../../core/env'
import { playBeep } from '../../core/playBeep'
import { throttle } from '../../core/timing'
import type { Notice } from './pushHub'

const noticeMsgType = {
  serviceReminder: 2,
  priceAlert: 6,
  quoteRightsTaken: 15,
  accountChange: 17,
}

/** What the content of an account change is about. */
const DEAL = 18

const NOTIFICATION_TIME = 10_000

let speaksToUser = false

/** All windows hear of a deal or an alert. The one that calls this tells the user, who is to hear of it once. */
export function announceNotices() {
  speaksToUser = true
}

export function handleNotice(notice: Notice) {
  if (notice.msgType === noticeMsgType.serviceReminder) notify(notice)
  if (notice.msgType === noticeMsgType.priceAlert) notify(notice, openPriceAlerts)
  if (notice.msgType === noticeMsgType.quoteRightsTaken) giveUpQuoteRights(notice)
  if (notice.msgType === noticeMsgType.accountChange) announceAccountChange(notice)
}

function giveUpQuoteRights(notice: Notice) {
  if (readContent(notice)?.sessionId !== $env.machineId) return
  console.info('------------>行情互踢', notice)
  $bus.showQuoteDialog = true
}

function announceAccountChange(notice: Notice) {
  const content = readContent(notice)
  if (!content) return
  announceAssetChange()
  if (content.contentType !== DEAL || !speaksToUser) return
  console.info('------------>成交提醒', notice)
  playBeep('settings_beep_transaction')
}

/** The server needs a moment until its accounts show what has changed. */
const announceAssetChange = throttle(
  () => setTimeout(() => $bus.$emit('asset-change-push', { actionType: 'push' }), 300),
  1000,
)

async function notify({ title, content }: Notice, onclick?: () => void) {
  if (!speaksToUser || (await Notification.requestPermission()) !== 'granted') return
  const notification = new Notification(title, { body: content, icon: 'icon/desktop-logo.ico' })
  notification.onclick = onclick ?? null
  setTimeout(() => notification.close(), NOTIFICATION_TIME)
}

function openPriceAlerts() {
  window.focus()
  $bus.inboxDialogData = { showInboxDialog: true, msgtype: noticeMsgType.priceAlert }
  $bus.$emit('inbox-unread-change')
}

/** Nothing when the content is no JSON: such a notice is dropped. */
function readContent({ content }: Notice): { sessionId?: string; contentType?: number } | undefined {
  try {
    return JSON.parse(content || '{}')
  } catch {
    return undefined
  }
}
