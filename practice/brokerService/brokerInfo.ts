/*
 * Answers the requests that need little or no login: names and contact details, service texts and
 * links, the agreement, notices, feedback, server time and upload credentials. Most answers are
 * built afresh from the call, because the edition, the language and the port come from it. The
 * picture and the agreement are first put into the object store, and the answer then carries what
 * the store gave back. Only the credentials for reading files go through loggedIn. Nothing is kept
 * here between calls; broker, market and store hold the state.
 */
import { hosts } from '../../settings/practice.json'
import { editions } from '../../src/core/environment/editions'
import type { Text } from '../../src/core/texts/texts'
import type { Broker } from '../broker/broker'
import { refuse } from '../broker/refusals'
import { loggedIn } from '../broker/request'
import type { PracticeMarket } from '../market/market'
import { putAgreement } from '../platform/agreements'
import type { ObjectStore } from '../platform/objectStore'
import { inLanguage, onThisPort, SITE, type Call, type Service } from '../service'

/**
 * The service picture goes to the first bucket and the agreement to the second. Both names end in
 * the account number from the practice settings, so anything that matches bucket names has to use
 * the same setting.
 */
const BUCKETS = {
  static: `web-static-practice-prd-hongkong-${hosts.bucketAccount}`,
  own: `web-practice-prd-hongkong-${hosts.bucketAccount}`,
}

/**
 * A function rather than a constant, because the site address has to carry the port on which this
 * call came in.
 */
const contactsAt = (call: Call) => ({
  officialSite: onThisPort(SITE, call),
  csTel: '+852 3000 0000',
  csTelArr: ['+852 3000 0000', '+86 400 000 0000'],
  csEmail: 'service@practice.example',
})

/**
 * The order matters: index 0 is simplified Chinese, 1 traditional Chinese and 2 English. The
 * service details pick the entries by index, and the first notice picks one by the caller's
 * language.
 */
const introduction: Text = [
  '本机模拟券商，行情、账户与交易均为虚构。',
  '本機模擬券商，行情、賬戶與交易均為虛構。',
  'A simulated broker on this machine. Quotes, accounts and trades are invented.',
]

/**
 * A single drawing serves as the customer image and as the logo of each service link, in light and
 * dark mode alike.
 */
const PICTURE = `<svg xmlns="http://www.w3.org/2000/svg" width="120" height="120">
<rect width="120" height="120" rx="12" fill="#e6eefb"/>
<path d="M30 34h60a8 8 0 0 1 8 8v28a8 8 0 0 1-8 8H58L42 92V78H30a8 8 0 0 1-8-8V42a8 8 0 0 1 8-8Z" fill="#2f6fde"/>
</svg>`

/** What the broker publishes, and what users tell it. */
export const brokerInfo = (broker: Broker, market: PracticeMarket, store: ObjectStore): Service => ({
  'POST /api/config/get-broker-info/v1': (call) => ({ appName: appNameOf(call), ...contactsAt(call) }),

  'POST /api/config/get-app-system-info/v2'(call) {
    const picture = store.put(BUCKETS.static, '/practice/service.svg', 'image/svg+xml', PICTURE, call)
    const appName = appNameOf(call)
    // The same route answers in two shapes. One id gets names, introductions and contacts, with
    // all three name fields holding the same text; the other gets a list of links.
    switch (call.params.serviceId) {
      case 'RedUr':
        return {
          ...{ appName, traditionalAppName: appName, enAppName: appName },
          simpleIntroduction: introduction[0],
          traditionalIntroduction: introduction[1],
          enIntroduction: introduction[2],
          ...contactsAt(call),
          customerImage: picture,
        }
      case 'GNPZ':
        return {
          linkList: serviceLinks(call).map((link) => ({ ...link, logo: picture, logoDarkMode: picture })),
        }
      default:
        // An id without a case is refused rather than answered with an empty object, so a new
        // service needs its own case here.
        throw refuse('unknownService')
    }
  },

  'GET /api/config/select-protocol-info/v1': (call) => ({
    protocolUrl: putAgreement(store, BUCKETS.own, call),
  }),

  'GET /api/message-notify/get-note-msg/v1': (call) => ({
    list: noticesFor(call).map((notice) => ({ ...notice, pushPloy: JSON.stringify(notice.pushPloy) })),
  }),

  'POST /api/config/add-feedback/v1'({ params }) {
    const { content, phoneNumber, filePath } = params
    // Only the number of pictures is passed on, not their paths. A filePath that is missing or is
    // no array counts as 0.
    const pictures = Array.isArray(filePath) ? filePath.length : 0
    broker.deliver('the broker', `feedback "${content}", phone "${phoneNumber}", ${pictures} pictures`)
  },

  'GET /api/account/get-system-server-time/v1': () => market.now(),

  'GET /api/account/get-cred-app/v1': () => store.credentials.forUpload(),
  'POST /api/account/get-file-cred-app/v2': loggedIn(broker, (_, { params }) =>
    store.credentials.forReading(params),
  ),
})

/** Each edition is served under its own name. */
function appNameOf({ headers }: Call): string {
  // The header arrives as text and appType is compared as a number. A missing header becomes NaN,
  // which equals nothing, so the name falls back to "Practice Trader".
  const found = Object.entries(editions).find(([, { appType }]) => appType === Number(headers['x-type']))
  const edition = found?.[0] ?? 'practice'
  return `${edition.charAt(0).toUpperCase()}${edition.slice(1)} Trader`
}

/** One that opens a text, and one that opens a page. */
function noticesFor(call: Call) {
  const t = (text: Text) => inLanguage(text, call.headers)
  // The address becomes the value of a query parameter inside another address, so it is encoded to
  // keep its own colon and slashes from being read as part of the outer one.
  const page = encodeURIComponent(onThisPort(`${SITE}/webapp/market/trading-hours.html`, call))
  // pushPloy is a plain object here; the route turns it into a JSON string before it answers. The
  // notice with clickResult 2 brings its text along, the one with 3 the page to jump to.
  return [
    {
      msgId: 1,
      content: t(['欢迎使用模拟券商', '歡迎使用模擬券商', 'Welcome to the practice broker']),
      pushPloy: { clickResult: 2, clickClose: 1, content: t(introduction) },
    },
    {
      msgId: 2,
      content: t(['交易时间与休市安排', '交易時間與休市安排', 'Trading hours and holidays']),
      pushPloy: { clickResult: 3, jumpPageUrl: `lumodesk-goto://webview?url=${page}` },
    },
  ]
}

function serviceLinks(call: Call) {
  // Picks the caller's language and puts the port into the address, so the entries below need only
  // three names and a plain address.
  const link = (name: Text, address: string) => ({
    name: inLanguage(name, call.headers),
    link: onThisPort(address, call),
    isPcShow: true,
    jumpType: '1',
  })
  // Statements live on a sibling host: a call to jy-demo.localhost gets a link to
  // h5-demo.localhost, and a host without the jy- prefix stays as it is. In the research link,
  // {clientId} and {token} have no dollar sign, so they go out literally, as placeholders.
  return [
    link(
      ['月结单', '月結單', 'Statements'],
      `http://${call.host.replace(/^jy-/, 'h5-')}/webapp/market/statements.html`,
    ),
    link(['研究报告', '研究報告', 'Research'], `${SITE}/research?client={clientId}&session={token}`),
  ]
}
