/*
 * Answers requests that need no particular broker page: function switches, country areas, the
 * update check, agreements, reading credentials and the message list. The handlers are closures
 * over one broker and one object store. An agreement is put into that store and the client gets
 * its address; to open it, the client then asks here for credentials that the same store will
 * recognise. Texts follow the language in the request headers, and addresses are fitted to the
 * port the call came in on.
 */
import { version } from '../../package.json'
import { hosts } from '../../settings/practice.json'
import { compareVersion } from '../../src/core/versions'
import type { Broker } from '../broker/broker'
import { putAgreement } from './agreements'
import { loggedIn } from '../broker/request'
import { below, inLanguage, onThisPort, SITE, type Service } from '../service'
import { countryAreas } from './countryAreas'
import { functionSwitches } from './functionSwitches'
import type { ObjectStore } from './objectStore'

/**
 * The name does not begin with web-static-, so isStatic turns it down and the objects in it can
 * only be read with a signature.
 */
const BUCKET = `web-lumo-prd-hongkong-${hosts.bucketAccount}`

/** The platform's services for all brokers. */
export const platform = (broker: Broker, store: ObjectStore): Service => ({
  ...below('/broker/api', {
    'POST /list-broker-function': () => ({ function: functionSwitches, extendData: {} }),
    // The only address at which a service on this machine sees its clients.
    'POST /get-public-network': () => ({ ip: '127.0.0.1' }),
  }),

  ...below('/config-manager/api', {
    'POST /get-country-area/v1': () => countryAreas,
    'GET /check-app-update/v1': (call) => ({
      update: compareVersion(String(call.headers['x-ver'] ?? version), version) < 0,
      versionNo: version,
      content: inLanguage(['更新至最新版本', '更新至最新版本', 'Brings you up to date'], call.headers),
      filePath: onThisPort(`${SITE}/download`, call),
      ...{ updateMode: 2, times: 3, seconds: 86_400 },
    }),
    // Nobody has to name his identity to the exchanges here.
    'POST /get-app-gray-config/v1': () => ({ grayConfigRegisterFlag: 0 }),
    'POST /select-protocol-info/v1': (call) => ({ protocolUrl: putAgreement(store, BUCKET, call) }),
    'POST /get-file-cred-app/v2': loggedIn(broker, (_, { params }) => store.credentials.forReading(params)),
  }),

  'GET /message-center/api/v2/catalogs/getmsg': loggedIn(broker, ({ user }, call) => {
    const { msgtype, time, count } = call.params
    // The client counts in seconds and the broker in milliseconds: 1700000000 becomes
    // 1700000000000 here, and createTime below is divided and rounded down on the way back.
    const messages = broker.messages.before(user, Number(msgtype), Number(time) * 1000, Number(count))
    return {
      list: messages.map(({ msgType, title, content, pushPloy, at }) => ({
        msgType,
        title: inLanguage(title, call.headers),
        content: onThisPort(inLanguage(content, call.headers), call),
        createTime: Math.floor(at / 1000),
        pushPloy: pushPloy ? JSON.stringify(pushPloy) : '',
      })),
    }
  }),
})
