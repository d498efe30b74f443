import { $bus } from '../../core/session/bus'
import { $env } from '../../core/environment/env'
import { uuid } from '../../core/identifiers'
import { isOwnLogin, loginToken } from '../../core/session/loginToken'

export type HeaderRecord = Record<string, string | number>

const WEB_MARK = 'pc_web'
const DESKTOP_MARK = 'pc_desktop'

/** What the servers learn of this program; the same for every request. */
export function fixedHeaders(): HeaderRecord {
  return {
    'X-Ver': $env.version,
    'X-Dt': $env.isWeb ? 'pc_h5' : $env.isMac ? 'mac' : 'win',
    'X-Dev-Id': $env.machineId || WEB_MARK,
    'X-Net-Type': '',
    'X-Lang': $env.langType,
    'X-Dev-Info': $env.isWeb ? WEB_MARK : DESKTOP_MARK,
  }
}

/** Who asks, as the session stands now. */
export function sessionHeaders(): HeaderRecord {
  return {
    Authorization: isOwnLogin() ? loginToken() : '',
    'X-Type': $bus.appType,
    'X-Uid': $bus.uuid,
    'X-Fund-Account': $env.isQuelvar ? $bus.zvTradeId : $bus.fundAccount,
  }
}

/** Fresh for every attempt. */
export function attemptHeaders(): HeaderRecord {
  return {
    'X-Time': Date.now(),
    'X-Request-Id': uuid().replaceAll('-', ''),
    'X-Trans-Id': uuid(),
  }
}
