import { $bus } from '../../core/session/bus'
import { recordOrNone } from '../../core/checked'
import { $env } from '../../core/environment/env'
import { postToHostPage } from '../../core/platform/hostPage'
import { loginToken } from '../../core/session/loginToken'
import { $settingsStore } from '../../core/settings/settings'
import { withoutNull } from './withoutNull'

/** The envelope in which every service answers. */
export interface Reply {
  code: number
  msg: string
  data: unknown
}

const envelope = recordOrNone<Partial<Reply>>(['code'])

/** What a reply answers to. */
interface Question {
  token: string | number
  address: string
}

export const SESSION_ENDED = 300101
/** In pages that the broker hosts: the user has yet to log in there, or there for trading. */
const HOST_LOGIN_MISSING = 330101
const HOST_TRADE_LOGIN_MISSING = 330102
/** Callers have a text of their own for these. */
const QUIET = [806109, 810000, 107004, 300105]

/** The data of a success. Anything else is thrown as it came. */
export function readReply(body: Reply | null, question: Question): unknown {
  const reply: Partial<Reply> = envelope(withoutNull(body)) ?? {}
  if (reply.code === 0) return reply.data
  if (QUIET.includes(reply.code!)) throw { ...reply, apiMsg: reply.msg, msg: '' }

  if ($env.isQuelvar) tellHostPage(reply.code)
  else if (reply.code === SESSION_ENDED && isOfThisSession(question)) {
    $settingsStore.put('sessionEnd', reply.msg ?? '')
    $bus.clearUserInfo()
  }
  throw reply
}

/** A late reply to the token before must not end the session that has followed it. */
function isOfThisSession({ token, address }: Question): boolean {
  const isOfLogin = !$env.isSG || address.replace('/pelwynsg-jy/', '').includes('-sg/')
  return $bus.isLogin && token === loginToken() && isOfLogin
}

function tellHostPage(code: number | undefined) {
  if (code === HOST_LOGIN_MISSING) postToHostPage({ action: 'checkUserLogin' })
  if (code === HOST_TRADE_LOGIN_MISSING)
    postToHostPage({ action: 'openTradeLogin', payload: { errMsg: '', tradeId: '' } })
}
