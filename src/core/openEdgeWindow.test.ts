import { expect, it, vi } from 'vitest'
import { openEdgeWindow } from './openEdgeWindow'

it.each([1, 1.5])('lies within the right edge of its main window at zoom %d', async (zoom) => {
  const own = { x: 100, y: 50, width: innerWidth * zoom, height: 760 }
  const createNewWindow = vi.fn()
  Object.assign(window, {
    shellHost: { placement: async () => ({ window: own }) },
    callShellBridge: { createNewWindow },
  })
  await openEdgeWindow('toolBoxWindow', '#/toolBox', { width: 320, height: 261 })
  const { x, width } = createNewWindow.mock.lastCall![2]
  const rest = own.x + own.width - (x + width * zoom)
  expect(rest).toBeGreaterThan(0)
  expect(rest).toBeLessThan(40)
})
