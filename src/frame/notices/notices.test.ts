import { expect, it, vi } from 'vitest'
import { $settingsStore } from '../../core/settings'
import { tradeApi } from '../../net/tradeApi'
import { fetchNotices, readAddress, rememberRemoved } from './notices'

const ask = vi.spyOn(tradeApi, 'getNoteMsg')
const aNotice = (msgId: number, pushPloy?: string) => ({ msgId, content: `notice ${msgId}`, pushPloy })

it('leaves out what the user has closed, and no other for an unreadable one', async () => {
  ask.mockResolvedValue({ list: [aNotice(1), aNotice(2, 'oops'), aNotice(3, '{"clickResult":2}')] })
  rememberRemoved({ ...aNotice(1), pushPloy: {} })
  expect(await fetchNotices()).toEqual([
    { ...aNotice(2), pushPloy: {} },
    { ...aNotice(3), pushPloy: { clickResult: 2 } },
  ])
})

it('remembers the last 100 closed notices', () => {
  for (let msgId = 1; msgId <= 101; msgId++) rememberRemoved({ ...aNotice(msgId), pushPloy: {} })
  const removed = $settingsStore.get('removeNoticeList')!
  expect([removed.length, removed[0], removed.at(-1)]).toEqual([100, 2, 101])
})

it.each([
  ['LUMODESK-GOTO://webview?url=https%3A%2F%2Fa.b%2F%3Fc%3D1', 'https://a.b/?c=1'],
  ['https://a.b/c', 'https://a.b/c'],
  ['https://a.b/100%', 'https://a.b/100%'],
])('reads %s as %s', (jumpPageUrl, address) => {
  expect(readAddress(jumpPageUrl)).toBe(address)
})
