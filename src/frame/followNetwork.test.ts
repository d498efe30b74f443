import { expect, it, vi } from 'vitest'
import { effectScope, nextTick } from 'vue'
import { $bus } from '../core/session/bus'
import { followNetwork } from './followNetwork'

it('takes services on this machine for lost only when their connection is', async () => {
  const onLine = vi.spyOn(navigator, 'onLine', 'get')
  const scope = effectScope()
  scope.run(followNetwork)

  async function lost(isOnline: boolean, socketClosed: boolean) {
    onLine.mockReturnValue(isOnline)
    window.dispatchEvent(new Event(isOnline ? 'online' : 'offline'))
    $bus.socketClosed = socketClosed
    await nextTick()
    return $bus.netWorkError
  }

  expect(await lost(false, false)).toBe(false)
  expect(await lost(false, true)).toBe(true)
  expect(await lost(true, true)).toBe(false)
  scope.stop()
  expect(await lost(false, true)).toBe(false)
})
