import { onScopeDispose } from 'vue'
import { $bus } from '../../core/session/bus'
import { parseContent } from '../../core/texts/htmlContent'
import { useMesgCenterStore } from '../../core/session/mesgCenter'
import { messageCenterApi, type InboxMessage } from '../../net/calls/messageCenterApi'
import { usePages } from '../../net/asking/usePages'
import { readPushPloy } from '../pushPloy'

const PAGE = 30
/** In seconds. The inbox may open for a message of this very second, and the clock of this machine be slow. */
const AHEAD = 60

export type ShownMessage = ReturnType<typeof prepare>

/** `content` is fit to be shown then. */
const prepare = (message: InboxMessage) => ({
  ...message,
  content: parseContent(message.content),
  pushPloy: readPushPloy(message.pushPloy),
})

/** The messages of one type, newest first, a page at a time. A new one comes while the inbox is open. */
export function useInboxMessages(msgtype: () => number) {
  const store = useMesgCenterStore()

  async function load(held: ShownMessage[]) {
    const { list = [] } = await messageCenterApi.fetchMsgCenterList({
      time: held.at(-1)?.createTime ?? Math.floor(Date.now() / 1000) + AHEAD,
      msgtype: msgtype(),
      count: PAGE,
      opt: 'before',
    })
    return list.map(prepare)
  }

  const pages = usePages(load, {
    keyOf: (message) => JSON.stringify(message),
    about: () => `${msgtype()} ${store.unreadNum[msgtype()]}`,
    pageSize: PAGE,
  })
  /** One after the other: the answer to a former question may lack the message that came last. */
  let added = Promise.resolve()
  const addNews = () => void (added = added.then(pages.addNews))
  onScopeDispose($bus.$on('inbox-unread-change', addNews))
  return pages
}
