import { session } from 'electron'
import { pageOrigin } from './pages'

/** Copying by a click in a page. */
const FOR_ALL = ['clipboard-sanitized-write']
/** The services of a practice market are on this machine. */
const FOR_OWN_PAGES = ['notifications', 'loopback-network', 'local-network', 'local-network-access']

const mayUse = (permission: string, address: string) =>
  FOR_ALL.includes(permission) ||
  (`${address}/`.startsWith(`${pageOrigin}/`) && FOR_OWN_PAGES.includes(permission))

/** Electron would let every page use the camera, the microphone and all else that it asks for. */
export function guardPermissions() {
  session.defaultSession.setPermissionCheckHandler((_contents, permission, origin) =>
    mayUse(permission, origin),
  )
  session.defaultSession.setPermissionRequestHandler((_contents, permission, answer, { requestingUrl }) =>
    answer(mayUse(permission, requestingUrl)),
  )
}
