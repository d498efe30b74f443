import { expect, it } from 'vitest'
import { findPassage, type GuardedSession, type Passage } from './guard'

const NOWHERE = { path: '/', query: {} }
const place = (path: string, query = {}) => ({ name: path.slice(1), path, query })

const aSession = (part: Partial<GuardedSession> = {}): GuardedSession => ({
  openedAccount: true,
  authStatus: true,
  authMode: 'client',
  setting_2FA: false,
  tradePassword: true,
  fucCfgData: { function: {}, extendData: {} },
  ...part,
})
const idVerification = { function: { setting_password_id_verification: true }, extendData: {} }

it.each<[string, Partial<GuardedSession>, Passage]>([
  ['/news', { openedAccount: false }, 'free'],
  ['/trade', {}, 'free'],
  ['/trade', { openedAccount: false, authStatus: false }, { needs: 'account' }],
  ['/customize', { openedAccount: false }, { needs: 'account' }],
  ['/trade', { authStatus: false }, 'free'],
  ['/trade', { authStatus: false, setting_2FA: true }, { needs: 'fundAccountLogin' }],
  ['/ipo', { authStatus: false, authMode: 'user' }, { needs: 'fundAccountLogin' }],
  ['/personal', { setting_2FA: true, tradePassword: false }, 'free'],
  [
    '/personal',
    { setting_2FA: true, tradePassword: false, fucCfgData: idVerification },
    { needs: 'tradePassword' },
  ],
  ['/personal', { tradePassword: false, fucCfgData: idVerification }, 'free'],
])('%s with %o: %o', (path, session, passage) => {
  expect(findPassage(place(path), place('/quote'), aSession(session), false)).toEqual(passage)
})

it('sends a window that starts nowhere to its first screen', () => {
  expect(findPassage(NOWHERE, NOWHERE, aSession(), false)).toEqual({ instead: '/login' })
  expect(findPassage(NOWHERE, NOWHERE, aSession(), true)).toEqual({ instead: '/only-option' })
  expect(findPassage(NOWHERE, place('/quote'), aSession(), false)).toBe('free')
})

it('marks the first screen of edition quelvar, whose host page closes it', () => {
  const first = findPassage(place('/trade', { id: '1' }), NOWHERE, aSession({ openedAccount: false }), true)
  expect(first).toEqual({ instead: { path: '/trade', query: { id: '1', backCloseFrame: '1' } } })
  expect(findPassage(place('/trade', { backCloseFrame: '1' }), NOWHERE, aSession(), true)).toBe('free')
  expect(findPassage(place('/news'), place('/trade'), aSession(), true)).toBe('free')
})
