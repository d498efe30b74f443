/*
 * Checks how `carryOut` goes on after each kind of failure: when it unlocks trading, asks for
 * consent, sends again or stops. A fake broker fails in a given order and counts the requests, and
 * `unLock` is a mock, so no password dialog takes part. The order lists are watched through an
 * event on `$bus`.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { $bus } from '../core/session/bus'
import { $env } from '../core/environment/env'
import { carryOut } from './carryOut'
import { unLock } from './tradeLock'

vi.mock('./tradeLock', () => ({ unLock: vi.fn(async () => {}) }))

const locked = { code: 100058, msg: 'locked' }
const askAgain = { code: 407295, msg: 'far from the market' }
const noMoney = { code: 1, msg: '', apiMsg: 'no money' }

/** Fails with each of these in turn, then succeeds. */
const broker = (...failures: unknown[]) =>
  vi.fn(async () => {
    // Each call uses up one failure, so the number of calls shows how often the request went out.
    if (failures.length) throw failures.shift()
  })

beforeEach(() => {
  vi.mocked(unLock).mockClear()
  $bus.tradeLocked = false
})

// Trading is unlocked once per request, so a second lock code ends as refused. Consent has no such
// limit: askAgain, locked, askAgain makes four requests. A code that is no number, or one with a
// `statusCode`, leaves the outcome unknown, and nothing is sent again.
it.each([
  { failures: [], result: 'accepted', sent: 1, unlocked: 0 },
  { failures: [locked], result: 'accepted', sent: 2, unlocked: 1 },
  { failures: [locked, { code: 409984 }], result: 'refused', sent: 2, unlocked: 1 },
  { failures: [noMoney], result: 'refused', message: 'no money', sent: 1, unlocked: 0 },
  { failures: [{ code: 1, msg: '' }], result: 'refused', message: $env.errorTips, sent: 1, unlocked: 0 },
  { failures: [askAgain, locked, askAgain], result: 'accepted', sent: 4, unlocked: 1 },
  { failures: [{ code: 'ETIMEDOUT', msg: '' }], result: 'unknown', sent: 1, unlocked: 0 },
  { failures: [{ code: 502, statusCode: 502, msg: '' }], result: 'unknown', sent: 1, unlocked: 0 },
  { failures: [locked, { code: 'ETIMEDOUT' }], result: 'unknown', sent: 2, unlocked: 1 },
])('names the outcome: %o', async ({ failures, sent, unlocked, ...outcome }) => {
  const send = broker(...failures)
  // Agrees to everything. Without `askConsent` the code 407295 would end as refused.
  expect(await carryOut(send, { askConsent: async () => {} })).toMatchObject(outcome)
  expect(send).toHaveBeenCalledTimes(sent)
  expect(vi.mocked(unLock).mock.calls).toEqual(Array(unlocked).fill([false, true]))
})

it('sends nothing more when the user keeps trading locked or does not agree', async () => {
  // Stands for a user who closes the password dialog. The rejection ends the loop as given up
  // instead of reaching the caller.
  vi.mocked(unLock).mockRejectedValueOnce(undefined)
  const send = broker(locked)
  expect(await carryOut(send)).toEqual({ result: 'given up' })
  // The flag is set before `unLock` is called, so it stays on when unlocking fails.
  expect($bus.tradeLocked).toBe(true)

  const order = broker(askAgain)
  expect(await carryOut(order, { askConsent: () => Promise.reject('cancel') })).toEqual({
    result: 'given up',
  })
  expect([send, order].map(({ mock }) => mock.calls.length)).toEqual([1, 1])
})

it('sends nothing again that rests on a list which has grown old meanwhile', async () => {
  const reload = vi.fn()
  $bus.$on('updateOrderTabsType', reload)
  const send = broker(locked)
  // Unlocking succeeds here, and still the request goes out only once: the lists are loaded again
  // and the user has to start anew.
  expect(await carryOut(send, { isFromList: true })).toEqual({ result: 'given up' })
  expect([send.mock.calls.length, reload.mock.calls.length]).toEqual([1, 1])
  expect(unLock).toHaveBeenCalledOnce()
})

it('has the orders loaded again when nobody knows what became of one', async () => {
  const reload = vi.fn()
  $bus.$on('updateOrderTabsType', reload)
  // A refusal is a clear answer, so the lists stay as they are; only the network failure below has
  // them loaded again.
  await carryOut(broker(noMoney))
  expect(reload).not.toHaveBeenCalled()
  await carryOut(broker({ code: 'ERR_NETWORK', msg: '' }))
  expect(reload).toHaveBeenCalledOnce()
})
