import { expect, it, vi } from 'vitest'
import { effectScope, nextTick, reactive } from 'vue'
import { $bus } from '../../core/session/bus'
import { initPreAfterSession, UsSession } from '../../core/session/usSession'
import { useLineSession } from './useLineSession'

vi.mock('../../ui/dialogs/messageBox', () => ({ $confirm: () => new Promise(() => {}) }))
const { FULL, PRE, INTRADAY, AFTER } = UsSession

function open() {
  initPreAfterSession()
  const line = reactive({
    marketSession: PRE as UsSession,
    isFiveDays: false,
    canChoose: true,
    isReference: false,
  })
  return { line, ...effectScope().run(() => useLineSession(() => line))! }
}

it('follows the market until the user chooses, and shows five days without extended hours', async () => {
  $bus.usQuoteLevel = 2
  const { line, session } = open()
  expect(session.value).toBe(PRE)
  line.marketSession = INTRADAY
  expect(session.value).toBe(INTRADAY)
  session.value = PRE
  expect(session.value).toBe(PRE)
  // The one of now was no choice of other hours.
  session.value = INTRADAY
  line.marketSession = AFTER
  expect(session.value).toBe(AFTER)
  line.marketSession = INTRADAY

  line.isFiveDays = true
  expect(session.value).toBe(INTRADAY)
  session.value = FULL
  expect(session.value).toBe(FULL)
  // A chart without the menu shows what nobody could change there.
  line.canChoose = false
  expect(session.value).toBe(INTRADAY)
  line.isFiveDays = false
  expect(session.value).toBe(INTRADAY)
})

it('offers users without real-time quotes those, and shows all hours of reference quotes', async () => {
  $bus.usQuoteLevel = 0
  const { line, session, offered } = open()
  session.value = AFTER
  expect(session.value).toBe(PRE)

  line.isReference = true
  await nextTick()
  expect(session.value).toBe(FULL)
  expect(offered.value).toEqual([FULL, PRE, AFTER])
  session.value = AFTER
  expect(session.value).toBe(AFTER)
})
