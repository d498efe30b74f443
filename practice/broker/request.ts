import type { Broker } from './broker'
import { decrypt } from './loginKeys'
import type { Session } from './sessions'
import type { Call } from '../service'

/** Host names of the test environments end their first word in "-sit" or "-uat". */
export const environmentOf = ({ host }: Call) => (/^[^.]*-(sit|uat)\./.test(host) ? 'test' : 'production')

/** A phone number or password that arrived encrypted. */
export const secret = (call: Call, name: string) => decrypt(call.params[name], environmentOf(call))

export const deviceOf = ({ headers }: Call) => String(headers['x-dev-id'] ?? '')

/** An answer for logged-in users only. */
export const loggedIn =
  (broker: Broker, answer: (session: Session, call: Call) => unknown, options?: { onNewDevice: boolean }) =>
  (call: Call) =>
    answer(broker.sessions.read(call.headers.authorization, options), call)
