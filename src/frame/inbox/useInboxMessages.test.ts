import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope, nextTick, ref } from 'vue'
import { $bus } from '../../core/session/bus'
import { messageCenterApi, type InboxMessage } from '../../net/calls/messageCenterApi'
import { useInboxMessages } from './useInboxMessages'

const ask = vi.spyOn(messageCenterApi, 'fetchMsgCenterList')

const aMessage = (part: Partial<InboxMessage> = {}): InboxMessage => ({
  msgType: 1,
  title: 'title',
  content: 'content',
  createTime: 1000,
  ...part,
})
const aPage = (length: number, createTime = 1000) => ({
  list: Array.from({ length }, (_, i) => aMessage({ createTime: createTime - i })),
})

const msgtype = ref(1)
let dialog = effectScope()
const open = () => dialog.run(() => useInboxMessages(() => msgtype.value))!

beforeEach(() => {
  setActivePinia(createPinia())
  ask.mockReset().mockResolvedValue({ list: [] })
  msgtype.value = 1
  dialog = effectScope()
})
afterEach(() => dialog.stop())

it('asks for pages back in time until there are no more', async () => {
  ask.mockResolvedValueOnce(aPage(30))
  const { list, state, next } = open()
  await vi.waitFor(() => expect(list.value).toHaveLength(30))
  expect(state.value).toBe('waiting')

  await next()
  expect(state.value).toBe('complete')
  expect(ask).toHaveBeenCalledTimes(2)
  expect(ask).toHaveBeenLastCalledWith({ time: 971, msgtype: 1, count: 30, opt: 'before' })
})

it('drops a page that arrives after a change to another type', async () => {
  let answer!: (page: { list: InboxMessage[] }) => void
  ask
    .mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
    .mockResolvedValueOnce({ list: [aMessage({ title: 'reminder' })] })
  const { list, state } = open()
  msgtype.value = 2
  await nextTick()
  answer(aPage(3))
  await vi.waitFor(() => expect(state.value).toBe('complete'))
  expect(list.value.map(({ title }) => title)).toEqual(['reminder'])
})

it('keeps a message, and its page, when what belongs to it cannot be read', async () => {
  ask.mockResolvedValueOnce({ list: [aMessage({ pushPloy: '{' }), aMessage({ pushPloy: '{"imgUrl":"a"}' })] })
  const { list } = open()
  await vi.waitFor(() => expect(list.value.map(({ pushPloy }) => pushPloy)).toEqual([{}, { imgUrl: 'a' }]))
})

it('shows the messages that come while the inbox is open, also the first ones, and several at once', async () => {
  const { list, state } = open()
  await vi.waitFor(() => expect(state.value).toBe('complete'))
  const messages: InboxMessage[] = []
  ask.mockImplementation(async ({ time }) => ({ list: time > 1000 ? [...messages] : [] }))
  for (const title of ['first', 'second', 'third']) {
    messages.unshift(aMessage({ title }))
    $bus.$emit('inbox-unread-change')
    if (title === 'first')
      await vi.waitFor(() => expect([list.value.length, state.value]).toEqual([1, 'complete']))
  }
  await vi.waitFor(() => expect(list.value.map(({ title }) => title)).toEqual(['third', 'second', 'first']))
})
