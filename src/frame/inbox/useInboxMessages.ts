import { ref, shallowRef, watch } from 'vue'
import { $bus } from '../../core/bus'
import { parseContent } from '../../core/htmlContent'
import { useMesgCenterStore } from '../../core/store/mesgCenter'
import { messageCenterApi, type InboxMessage } from '../../net/messageCenterApi'
import { readPushPloy } from '../pushPloy'

const PAGE = 30
/** In seconds. Who opens the inbox by a notification has a message of this very second, and maybe a slow clock. */
const AHEAD = 60

export type ShownMessage = ReturnType<typeof prepare>

/** `content` is fit to be shown then. */
const prepare = (message: InboxMessage) => ({
  ...message,
  content: parseContent(message.content),
  pushPloy: readPushPloy(message.pushPloy),
})

/** The messages of one type, newest first, a page at a time. */
export function useInboxMessages(msgtype: () => number) {
  const store = useMesgCenterStore()
  const list = shallowRef<ShownMessage[]>([])
  const noMore = ref(false)
  const loading = ref(false)
  /** Answers to questions from before the last `initData` are dropped. */
  let round = 0

  async function loadPage() {
    if (loading.value || noMore.value) return
    loading.value = true
    const asked = round
    const page = await fetchPage().catch(() => [])
    if (asked !== round) return
    list.value = [...list.value, ...page]
    noMore.value = page.length < PAGE
    loading.value = false
  }

  async function fetchPage() {
    const { list: page = [] } = await messageCenterApi.fetchMsgCenterList({
      time: list.value.at(-1)?.createTime ?? Math.floor(Date.now() / 1000) + AHEAD,
      msgtype: msgtype(),
      count: PAGE,
      opt: 'before',
    })
    $bus.$emit('inbox-unread-change')
    return page.map(prepare)
  }

  function initData() {
    round++
    list.value = []
    noMore.value = loading.value = false
    void loadPage()
  }

  watch([msgtype, () => store.unreadNum[msgtype()]], initData, { immediate: true })

  return { list, noMore, loading, loadPage }
}
