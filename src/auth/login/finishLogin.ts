import type { Router } from 'vue-router'
import { $env } from '../../core/environment/env'

/** Hands the session over to the main window, which in the web build is this page. */
export async function finishLogin(router: Router) {
  if (!$env.isWeb) {
    window.callShellBridge?.loginWindowClose()
    return
  }
  const { beginWithUser } = await import('../../net/user/userInfo')
  await beginWithUser()
  await router.replace('/quote/optionalStock') // no way back to the login
}
