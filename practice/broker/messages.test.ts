/*
 * Tests paging by time, where the `at` of the last message read is the exclusive bound of the next
 * page.
 */
import { expect, it } from 'vitest'
import { createMessages, MessageType } from './messages'
import { practiceUsers } from './users'

it('pages back through the messages, newest first, to the first one', () => {
  const messages = createMessages()
  const [user, other] = practiceUsers
  const now = Date.UTC(2025, 9, 1)
  const read = (before: number) => messages.before(user!, MessageType.system, before, 30)

  const first = read(now)
  const second = read(first.at(-1)!.at)
  // From 4 January to 1 October 2025 there are 39 Saturdays, so a page of 30 leaves 9.
  expect([first.length, second.length]).toEqual([30, 9])
  const times = [...first, ...second].map(({ at }) => at)
  // The set drops repeats, so a message that appeared on both pages would fail here.
  expect(times).toEqual([...new Set(times)].sort((a, b) => b - a))
  expect(read(second.at(-1)!.at)).toEqual([])

  messages.add(user!, { msgType: MessageType.service, title: '标题', content: '内容' })
  expect(messages.before(user!, MessageType.service, Infinity, 30)).toHaveLength(1)
  expect(messages.before(other!, MessageType.service, Infinity, 30)).toEqual([])
})
