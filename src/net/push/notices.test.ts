import { beforeEach, expect, test, vi } from 'vitest'
import { $bus } from '../../core/session/bus'
import { $env } from '../../core/environment/env'
import { playBeep } from '../../core/environment/playBeep'
import { $settingsStore } from '../../core/settings/settings'
import { storeLogin } from '../../core/settings/storedLogin'
import { announceNotices, handleNotice } from './notices'

vi.mock('../../core/environment/playBeep')

const shown: { title: string; body: string; closed: boolean; onclick?: () => void }[] = []

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'info').mockImplementation(() => {})
  shown.length = 0
  vi.stubGlobal(
    'Notification',
    class {
      static requestPermission = async () => 'granted'
      closed = false
      body = ''
      constructor(
        readonly title: string,
        options: { body: string; requireInteraction: boolean },
      ) {
        // Runs after the field defaults, so the caller's body and requireInteraction win and can
        // be checked.
        Object.assign(this, options)
        shown.push(this)
      }
      close() {
        this.closed = true
      }
    },
  )
})

const notice = (msgType: number, content: unknown = '', title = '') =>
  handleNotice({ msgType, title, content: typeof content === 'string' ? content : JSON.stringify(content) })

test('no window but the one that speaks to the user rings or notifies', async () => {
  notice(17, { contentType: 18 })
  notice(6, 'hk00001 above 10', 'Price')
  await vi.runAllTimersAsync()
  expect(playBeep).not.toHaveBeenCalled()
  expect(shown).toEqual([])
  announceNotices()
})

test('only this machine is asked about the quote rights it has lost', () => {
  notice(15, { sessionId: 'another' })
  notice(15, 'no JSON')
  expect($bus.showQuoteDialog).toBe(false)
  notice(15, { sessionId: $env.machineId })
  expect($bus.showQuoteDialog).toBe(true)
})

test('a burst of account changes is announced at its start and at its end', async () => {
  const times: number[] = []
  const start = Date.now()
  $bus.$on('asset-change-push', () => times.push(Date.now() - start))
  // All ten ask for an asset change, but only the first is a deal (18) and beeps. The throttle
  // lets the first through at 0 ms and one more at 1000 ms; each emits 300 ms later, hence 300 and
  // 1300.
  for (let i = 0; i < 10; i++) notice(17, { contentType: i ? 1 : 18 })
  notice(17, 'no JSON')
  await vi.advanceTimersByTimeAsync(5000)
  expect(times).toEqual([300, 1300])
  expect(playBeep).toHaveBeenCalledExactlyOnceWith('settings_beep_transaction')
})

test('notices lead to their place in the inbox, which learns of them; a price alert goes by itself, a reminder stays', async () => {
  const windowFocus = vi.fn()
  vi.stubGlobal('callShellBridge', { windowFocus })
  const unread = vi.fn()
  $bus.$on('inbox-unread-change', unread)
  notice(2, 'Pay in by 4 pm', 'Margin call')
  notice(6, '<b>10.00</b>', 'Price')
  expect(unread).toHaveBeenCalledTimes(2)
  await vi.advanceTimersByTimeAsync(60_000)
  expect(shown).toMatchObject([
    { title: 'Margin call', requireInteraction: true, closed: false },
    { title: 'Price', body: '<b>10.00</b>', requireInteraction: false, closed: true },
  ])

  for (const [place, msgtype] of [2, 6].entries()) {
    shown[place]!.onclick!()
    expect($bus.inboxDialogData).toEqual({ showInboxDialog: true, msgtype })
  }
  // Each click adds one unread event to the two from the arrival, hence four.
  expect(unread).toHaveBeenCalledTimes(4)
  expect(windowFocus).toHaveBeenCalledTimes(2)
  expect(shown[0]!.closed).toBe(true)
})

/**
 * A browser sends storage events only to the other windows, so the event is made by hand here.
 */
const logOutElsewhere = () => {
  $settingsStore.remove('secret-auth')
  window.dispatchEvent(new StorageEvent('storage', { key: 'settings.secret-auth' }))
}

test.each([
  ['in this window', () => ($bus.uuid = '')],
  ['in another window', logOutElsewhere],
])('nobody finds a notice of the customer who has logged out %s', async (_where, logOut) => {
  storeLogin({ id: 'a', uuid: '7' })
  $settingsStore.putSecret('secret-auth', 'token')
  $bus.uuid = '7'
  notice(2, 'Pay in by 4 pm', 'Margin call')
  await vi.advanceTimersByTimeAsync(1000)
  // Caught between arrival and display: notify() took its signal before the logout and finds it
  // aborted after its waits.
  notice(2, 'Still on its way', 'Margin call')
  logOut()
  notice(2, 'Sent before the server knew', 'Margin call')
  await vi.advanceTimersByTimeAsync(1000)
  expect(shown).toMatchObject([{ body: 'Pay in by 4 pm', closed: true }])

  // The watcher runs at once (flush: 'sync'), so the next notice already gets a new signal that is
  // not aborted.
  $bus.uuid = '8'
  notice(2, 'Pay in by 5 pm', 'Margin call')
  await vi.advanceTimersByTimeAsync(1000)
  expect(shown[1]).toMatchObject({ body: 'Pay in by 5 pm', closed: false })
})
