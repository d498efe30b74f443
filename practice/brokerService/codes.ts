/*
 * Sends and checks one-time codes, and draws the picture that has to be read before most of them.
 * Each route first finds whom the code is for, by phone number, by account or from the session,
 * and then hands the use and the destination to broker.codes, which keeps the codes. Sending and
 * checking must name the same use and destination, or the code will not be found. The routes here
 * only check a code; spending it is left to the step that it unlocks.
 */
import { phoneOf, type Broker } from '../broker/broker'
import { CodeUse } from '../broker/codes'
import { refuse } from '../broker/refusals'
import { Content, type Call, type Service } from '../service'
import { environmentOf, loggedIn, secret } from '../broker/request'

/** Codes that prove a phone number or a mailbox, and the picture that is read before. */
export const codes = (broker: Broker): Service => {
  // The code itself is put into the answer only in the test environment, where clients can fill it
  // in unasked. Elsewhere the answer is an empty object.
  function sendTo(call: Call, use: number, to: string) {
    const code = broker.codes.send(use, to)
    return environmentOf(call) === 'test' ? { captcha: code } : {}
  }

  /** To the phone number that the call names. */
  function sendToPhone(call: Call) {
    // The phone number arrives encrypted and is read through secret; area code and user type come
    // plain. The code then goes to the number stored for the user found.
    const user = broker.findByPhone(call.params.areaCode, secret(call, 'phoneNumber'), call.params.userType)
    if (!user) throw refuse('unknownPhone')
    return sendTo(call, Number(call.params.type), phoneOf(user))
  }

  /** To the phone of a securities account. Anybody may ask, and so learns only what its owner would recognise. */
  function sendToAccountPhone(call: Call) {
    const { user } = broker.findAccount(call.params.account)
    const { areaCode, phoneNumber } = user
    // Masks the four characters before the last four: 60000014 becomes ****0014, and 12345678901
    // becomes 123****8901.
    return {
      ...sendTo(call, CodeUse.accountReset, phoneOf(user)),
      areaCode,
      phoneNumber: phoneNumber.replace(/.{4}(?=.{4}$)/, '****'),
    }
  }

  // Callers ignore the result, so a wrong picture stops them only by an exception. It therefore
  // has to run before anything is sent.
  const checkPicture = ({ params }: Call) => broker.pictureCodes.check(params.captchaId, params.graphCaptcha)

  return {
    'GET /api/user/get-pic-captcha/v1': ({ params }) =>
      new Content('image/svg+xml', broker.pictureCodes.draw(String(params.captchaId))),

    /** Without a picture there are codes for the second factor only, which comes after a password. */
    'POST /api/user/send-phone-captcha/v1'(call) {
      // Any other use is refused as a wrong picture, which points the client to v2, where a
      // picture can be given.
      if (Number(call.params.type) !== CodeUse.smsFactor) throw refuse('wrongPictureCode')
      return sendToPhone(call)
    },
    'POST /api/user/send-phone-captcha/v2'(call) {
      checkPicture(call)
      return sendToPhone(call)
    },
    'GET /api/user/check-captcha-with-phone/v1'(call) {
      const { areaCode, userType, type, captcha } = call.params
      const user = broker.findByPhone(areaCode, secret(call, 'phoneNumber'), userType)
      if (!user) throw refuse('unknownPhone')
      // Checking leaves the code valid, so that the same code can be handed in again with the new
      // password.
      broker.codes.check(Number(type), phoneOf(user), captcha)
    },

    'POST /api/user/send-selectEmail-captcha/v1'(call) {
      const { client } = broker.findAccount(call.params.clientId)
      // The address in the call must equal the one on file. A mismatch is refused like an unknown
      // account, and so does not tell that the account exists.
      if (client.email !== call.params.email) throw refuse('unknownAccount')
      return sendTo(call, Number(call.params.type), client.email)
    },

    'GET /api/user/token-send-phone-captcha/v1': loggedIn(broker, ({ user }, call) =>
      sendTo(call, Number(call.params.type), phoneOf(user)),
    ),
    'GET /api/user/check-phone-captcha/v1': loggedIn(broker, ({ user }, { params }) =>
      broker.codes.check(Number(params.type), phoneOf(user), params.captcha),
    ),

    'POST /api/user/send-account-reset-phone-captcha/v1': sendToAccountPhone,
    'POST /api/user/send-account-reset-phone-captcha/v2'(call) {
      checkPicture(call)
      return sendToAccountPhone(call)
    },
    'POST /api/user/send-account-reset-email-captcha/v1'(call) {
      const { client } = broker.findAccount(call.params.account)
      return {
        ...sendTo(call, CodeUse.accountReset, client.email),
        email: client.email.replace(/(?<=^.{3}.*).(?=.*@)/g, '*'),
      }
    },
  }
}
