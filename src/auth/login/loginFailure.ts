import { failureText, type ApiError } from '../../net/http/httpClient'
import { otpChallenge, type OtpChallenge } from '../../net/trade/loginApi'
import { $message } from '../../ui/dialogs/toast'
import { loginTexts } from './loginTexts'

/** Refusals of a login that ask for another step. */
export enum LoginErrorCode {
  /** A second factor, or the choice of a client. */
  OTP = 300125,
  NeedChangePassword = 600040,
}

export const hasCode = (error: unknown, code: LoginErrorCode) => (error as ApiError).code === code

/** Only worth an answer if it offers one: otherwise it is a refusal like any other. */
export const challengeOf = (error: unknown): OtpChallenge | undefined =>
  hasCode(error, LoginErrorCode.OTP) ? otpChallenge((error as ApiError).data) : undefined

/**
 * Tells the user why a step failed, unless he gave it up himself; `connectionFailed` where the service is out of order.
 * Gives the server's words, or nothing where they say no more.
 */
export function showFailure(error: unknown, connectionFailed = loginTexts.connectionFailed): string {
  if (error === 'cancel' || error === 'close') return ''
  const { statusCode = 0, msg = '' } = error as ApiError
  if (statusCode >= 500) {
    $message(connectionFailed)
    return ''
  }
  $message(failureText(error))
  return msg
}
