import { watch } from 'vue'
import { isFirst } from '../../core/windows/betweenWindows'
import { $bus } from '../../core/session/bus'
import { json, recordOrNone } from '../../core/checked'
import { $env } from '../../core/environment/env'
import { loginToken } from '../../core/session/loginToken'
import { onChangeElsewhere } from '../../core/platform/platform'
import { playBeep } from '../../core/environment/playBeep'
import { storedLogin } from '../../core/settings/storedLogin'
import { throttle, wait } from '../../core/timing'
import type { Notice } from './pushHub'

const noticeMsgType = {
  serviceReminder: 2,
  priceAlert: 6,
  quoteRightsTaken: 15,
  accountChange: 17,
}

/** These also stand in the inbox. */
const IN_INBOX = [noticeMsgType.serviceReminder, noticeMsgType.priceAlert]

/** What the content of an account change is about. */
const DEAL = 18

const NOTIFICATION_TIME = 10_000

let speaksToUser = false

/** All windows hear of a deal or an alert. The main one, which calls this, tells the user. */
export function announceNotices() {
  speaksToUser = true
}

/** Longer than a notice takes from the first window to the last. */
const TOLD_FOR = 2000

/**
 * The user may have several main windows in his browser, and is to hear of a notice once. One that he has not touched
 * yet can play no sound, and so lets the others go first.
 */
async function isMineToTell({ msgType, title, content }: Notice): Promise<boolean> {
  if (!speaksToUser) return false
  if (navigator.userActivation?.hasBeenActive === false) await wait(TOLD_FOR / 4)
  return isFirst(['notice', $bus.uuid, msgType, title, content].join(), TOLD_FOR)
}

export function handleNotice(notice: Notice) {
  if (IN_INBOX.includes(notice.msgType)) $bus.$emit('inbox-unread-change')
  if (notice.msgType === noticeMsgType.serviceReminder) notify(notice, { stays: true })
  if (notice.msgType === noticeMsgType.priceAlert) notify(notice)
  if (notice.msgType === noticeMsgType.quoteRightsTaken) giveUpQuoteRights(notice)
  if (notice.msgType === noticeMsgType.accountChange) announceAccountChange(notice)
}

function giveUpQuoteRights(notice: Notice) {
  if (readContent(notice)?.sessionId !== $env.machineId) return
  console.info('------------>行情互踢', notice)
  $bus.showQuoteDialog = true
}

async function announceAccountChange(notice: Notice) {
  const content = readContent(notice)
  if (!content) return
  announceAssetChange()
  if (content.contentType !== DEAL || !(await isMineToTell(notice))) return
  console.info('------------>成交提醒', notice)
  playBeep('settings_beep_transaction')
}

/** The server needs a moment until its accounts show what has changed. */
const announceAssetChange = throttle(
  () => setTimeout(() => $bus.$emit('asset-change-push', { actionType: 'push' }), 300),
  1000,
)

/** Aborted when the user logs out, in whichever window: the next one must take none of these notices for his own. */
let customer = new AbortController()
watch(
  () => $bus.uuid,
  (uuid) => {
    customer.abort()
    if (uuid) customer = new AbortController()
  },
  { flush: 'sync' },
)
// After a logout in another tab this page begins anew at once, and hears only of the first setting that has changed.
onChangeElsewhere(['secret-auth', 'login'], () => {
  if (!loginToken() || storedLogin().uuid !== $bus.uuid) customer.abort()
})

/** What `stays` is there until the user has clicked it: he may have to pay in before the day ends. */
async function notify(notice: Notice, { stays = false } = {}) {
  const { signal } = customer
  if (!(await isMineToTell(notice)) || (await Notification.requestPermission()) !== 'granted') return
  if (signal.aborted) return
  const { msgType, title, content } = notice
  const notification = new Notification(title, {
    body: content,
    icon: 'icon/desktop-logo.ico',
    requireInteraction: stays,
  })
  signal.addEventListener('abort', () => notification.close())
  notification.onclick = () => {
    notification.close()
    openInbox(msgType)
  }
  if (!stays) setTimeout(() => notification.close(), NOTIFICATION_TIME)
}

function openInbox(msgtype: number) {
  window.focus()
  window.callShellBridge?.windowFocus() // a hidden one comes up only through the shell
  $bus.inboxDialogData = { showInboxDialog: true, msgtype }
  $bus.$emit('inbox-unread-change')
}

/** Nothing when the content is no JSON: such a notice is dropped. */
const readContent = ({ content }: Notice) =>
  json(recordOrNone<{ sessionId?: string; contentType?: number }>(['contentType']))(content || '{}')
