import type { RouteLocationNormalized } from 'vue-router'
import { expect, it, vi } from 'vitest'
import { $bus } from '../core/session/bus'
import { findPassage, guard, type GuardedSession, type Passage } from './guard'

/** Who the user is becomes known while this loads. */
vi.mock('../auth', () => {
  Object.assign($bus, { isUserConfirmed: true, openedAccount: true, authStatus: true })
  return {}
})

const NOWHERE = { name: undefined, path: '/', query: {}, meta: {} }
const place = (path: string, query = {}) => ({ name: path.slice(1), path, query, meta: {} })
const desktop = { isQuelvar: false, isWeb: false }
const quelvar = { isQuelvar: true, isWeb: true }

const aSession = (part: Partial<GuardedSession> = {}): GuardedSession => ({
  isLogin: true,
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
  expect(findPassage(place(path), place('/quote'), aSession(session), desktop)).toEqual(passage)
})

it('sends a window that starts nowhere to its first screen', () => {
  expect(findPassage(NOWHERE, NOWHERE, aSession(), desktop)).toEqual({ instead: '/login' })
  expect(findPassage(NOWHERE, NOWHERE, aSession(), quelvar)).toEqual({ instead: '/only-option' })
  expect(findPassage(NOWHERE, place('/quote'), aSession(), desktop)).toBe('free')
})

it('marks the first screen of edition quelvar, whose host page closes it', () => {
  const first = findPassage(
    place('/trade', { id: '1' }),
    NOWHERE,
    aSession({ openedAccount: false }),
    quelvar,
  )
  expect(first).toEqual({ instead: { path: '/trade', query: { id: '1', backCloseFrame: '1' } } })
  expect(findPassage(place('/trade', { backCloseFrame: '1' }), NOWHERE, aSession(), quelvar)).toBe('free')
  expect(findPassage(place('/news'), place('/trade'), aSession(), quelvar)).toBe('free')
})

it('asks for a login before the main window of the web build', () => {
  const web = { isQuelvar: false, isWeb: true }
  const nobody = aSession({ isLogin: false })
  expect(findPassage(place('/quote'), NOWHERE, nobody, web)).toEqual({ instead: '/login' })
  expect(findPassage({ ...place('/login'), meta: { isFullScreen: true } }, NOWHERE, nobody, web)).toBe('free')
})

it('calls nobody a stranger who has become known meanwhile', async () => {
  $bus.token = 'token'
  const [to, from] = [place('/trade'), place('/quote')] as unknown as RouteLocationNormalized[]
  expect(await guard(to!, from!)).toBe(true)
})
