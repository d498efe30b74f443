import { expect, it, vi } from 'vitest'
import { openEdgeWindow } from './openEdgeWindow'

it.each([1, 1.5])(
  'lies within the right edge of its main window and on the display at zoom %d',
  async (zoom) => {
    const own = { x: 100, y: 150, width: innerWidth * zoom, height: 760 }
    const display = { x: 0, y: 0, width: 1920, height: 1080 }
    const createNewWindow = vi.fn()
    const placement = async () => ({ window: own, display })
    Object.assign(window, { shellHost: { placement }, callShellBridge: { createNewWindow } })
    await openEdgeWindow('stockListWindow', '#/only-stock-list', { width: 220, height: 600 })

    const { x, y, width, height } = createNewWindow.mock.lastCall![2]
    const rest = own.x + own.width - (x + width * zoom)
    expect(rest).toBeGreaterThan(0)
    expect(rest).toBeLessThan(40)
    expect(y).toBeGreaterThan(own.y)
    expect(y + height * zoom).toBeLessThanOrEqual(display.height)
  },
)
