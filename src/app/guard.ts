import type { RouteLocationNormalized, RouteLocationRaw } from 'vue-router'
import { $bus, type Bus } from '../core/session/bus'
import { $env } from '../core/environment/env'
import { makeI18n } from '../core/texts/texts'
import { hasFrame } from './layout'

const t = makeI18n({
  question: [
    '您尚未设定交易密码，是否现在设定？',
    '您尚未設定交易密碼，是否現在設定？',
    'You have not set a transaction password yet. Would you like to set it now?',
  ],
  yes: ['是', '是', 'Yes'],
  no: ['否', '否', 'No'],
})

/** The way to a screen is free, leads elsewhere, or is closed until the user has done something. */
export type Passage = 'free' | { instead: RouteLocationRaw } | { needs: keyof typeof reminders }

type Place = Pick<RouteLocationNormalized, 'name' | 'path' | 'query' | 'meta'>

export type GuardedSession = Pick<
  Bus,
  'isLogin' | 'openedAccount' | 'authStatus' | 'authMode' | 'setting_2FA' | 'tradePassword' | 'fucCfgData'
>

/** By name: an address can write one path in several ways, such as "/Trade/". */
const ACCOUNT_SCREENS = ['trade', 'personal', 'ipo']

export function findPassage(
  to: Place,
  from: Place,
  session: GuardedSession,
  { isQuelvar, isWeb }: { isQuelvar: boolean; isWeb: boolean } = $env,
): Passage {
  if (!from.name && !to.name) return { instead: isQuelvar ? '/only-option' : '/login' }

  if (isQuelvar) {
    if (from.name || to.query.backCloseFrame) return 'free'
    return { instead: { path: to.path, query: { ...to.query, backCloseFrame: '1' } } }
  }

  // The main window is empty without a user. On the desktop it opens only after a login.
  if (isWeb && !session.isLogin && hasFrame(to)) return { instead: '/login' }

  if (!ACCOUNT_SCREENS.includes(String(to.name))) return 'free'
  if (!session.openedAccount) return { needs: 'account' }
  if (!session.authStatus && (session.authMode !== 'client' || session.setting_2FA))
    return { needs: 'fundAccountLogin' }
  const lacksPassword =
    session.setting_2FA &&
    !session.tradePassword &&
    session.fucCfgData.function.setting_password_id_verification
  return lacksPassword ? { needs: 'tradePassword' } : 'free'
}

/** What to show before a closed screen. Each tells whether the way is free afterwards. */
const reminders = {
  async account() {
    const { showOpenAccountReminder } = await import('../auth')
    showOpenAccountReminder()
    return false
  },
  async fundAccountLogin() {
    const { showOpenAccountDialog } = await import('../auth')
    showOpenAccountDialog()
    return false
  },
  async tradePassword() {
    const [{ $tradePassword }, { $confirm }] = await Promise.all([
      import('../auth'),
      import('../ui/dialogs/messageBox'),
    ])
    try {
      await $confirm(t.question, '', { confirmButtonText: t.yes, cancelButtonText: t.no })
      await $tradePassword()
      return true
    } catch {
      return false
    }
  },
}

export async function guard(to: RouteLocationNormalized, from: RouteLocationNormalized) {
  let passage = findPassage(to, from, $bus)
  if (typeof passage === 'object' && 'needs' in passage) {
    await import('../auth')
    passage = findPassage(to, from, $bus) // meanwhile the servers may have told who the user is
  }
  if (passage === 'free') return true
  if ('instead' in passage) return passage.instead

  if (await reminders[passage.needs]()) return true
  // A window must not stay empty because its first screen is closed.
  return from.name ? false : '/quote/optionalStock'
}
