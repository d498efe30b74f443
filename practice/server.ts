/*
 * Puts the practice services together behind one HTTP server. The market comes first, the broker
 * is built on it, and alerts, push and the other services share these two. A service is a table
 * from "METHOD /path" to a function, and each entry becomes a route answered by respond, which
 * wraps results and refusals in the same envelope. A timer drives orders and alerts until close.
 * The server also hands out the built web page, with settings that point back to its own port.
 */
import { readFileSync } from 'node:fs'
import type { AddressInfo } from 'node:net'
import path from 'node:path'
import fastify, { type FastifyInstance, type FastifyReply, type FastifyRequest } from 'fastify'
import type { BuildSettings } from '../src/core/platform/buildSettings'
import { contentSecurity } from '../src/core/platform/contentSecurity'
import { contentTypeOf } from '../src/core/platform/contentTypes'
import { alertService, createAlerts } from './alerts'
import { createBroker } from './broker/broker'
import { printMessage, type Deliver } from './broker/deliver'
import { howToLogIn, practiceUsers } from './broker/users'
import { brokerService } from './brokerService'
import { cashRecordPage } from './brokerService/cashRecordPage'
import { nightRiskPage } from './brokerService/nightRiskPage'
import { subscriptionPage } from './brokerService/subscriptionPage'
import { webPages } from './brokerService/webPages'
import { isOwnCaller } from './callers'
import { createFaults, faultService, loseAnswer, meetFault } from './faults'
import { createMarket, type PracticeMarket } from './market/market'
import { platform } from './platform'
import { createObjectStore } from './platform/objectStore'
import { createPush } from './push'
import { quoteService } from './quotes'
import { Content, inLanguage, Refusal, type Service } from './service'

/** How often somebody looks after waiting orders and alerts, in ms. */
const BEAT = 500

/** The practice services: everything that the client talks to, in one process on this machine. */
export async function createPractice({ port, deliver = printMessage }: { port: number; deliver?: Deliver }) {
  // Open connections are cut on close, so a client that keeps one alive does not hold up the
  // shutdown.
  const server = fastify({ forceCloseConnections: true })
  const market = createMarket()
  const broker = createBroker({ deliver, market })
  const store = createObjectStore()
  const faults = createFaults()
  const alerts = createAlerts(market, broker)
  // Push works on the bare HTTP server beneath Fastify, not on a route.
  const push = createPush(server.server, { market, broker, faults })
  const services = [
    quoteService(market, broker),
    brokerService(broker, market, store),
    platform(broker, store),
    alertService(alerts, broker),
    push.service,
    faultService(faults),
    clockService(market),
  ]
  servePages(server)
  // Fastify has no parser for forms of its own. Of a name sent twice, the last value stays.
  server.addContentTypeParser(
    'application/x-www-form-urlencoded',
    { parseAs: 'string' },
    (_request, body, done) => done(null, Object.fromEntries(new URLSearchParams(body as string))),
  )
  server.addHook('onRequest', async (request, reply) => {
    const { origin } = request.headers
    // Runs before the body is read, and the sent reply ends the request here, so a foreign caller
    // does not reach a handler.
    if (!isOwnCaller(request.headers)) return reply.code(403).send()
    // Browsers refuse "*" as the allowed origin when credentials are sent, so the caller's own
    // origin is repeated, and vary keeps answers for different origins apart.
    reply.headers({
      // Most answers are about the user.
      'cache-control': 'no-store',
      ...(origin && { 'access-control-allow-origin': origin, vary: 'origin' }),
      'access-control-allow-credentials': 'true',
      'access-control-allow-headers': request.headers['access-control-request-headers'] ?? '*',
      'access-control-allow-methods': 'GET, POST, PUT',
      'access-control-max-age': '600',
    })
    // A preflight needs the headers above and nothing more, so it ends here, and no route has to
    // know OPTIONS.
    if (request.method === 'OPTIONS') return reply.code(204).send()
  })
  // At this point the body has been parsed, but the handler has not run.
  server.addHook('preHandler', (request, reply) => meetFault(faults, request, reply))
  // Here the handler is done: whatever becomes of the answer, the work behind it has taken place.
  server.addHook('onSend', loseAnswer)

  for (const service of services)
    for (const [call, answer] of Object.entries(service)) {
      // The key has one space, between method and path.
      const [method = '', url = ''] = call.split(' ')
      server.route({ method, url, handler: (request, reply) => respond(request, reply, answer) })
    }
  server.register(webPages(broker))
  server.register(subscriptionPage(broker, market))
  server.register(cashRecordPage(broker))
  server.register(nightRiskPage(broker))
  server.register(store.serve)
  // Keeps the envelope of the other answers, so a client can read the code as usual. The query is
  // cut off the address.
  server.setNotFoundHandler((request) => ({
    code: 404000,
    msg: `The practice services do not know ${request.method} ${request.url.split('?')[0]} yet.`,
    data: null,
  }))

  // Has to follow the routes and plugins, as Fastify takes no more of them once it listens. The
  // address keeps the server to this machine.
  await server.listen({ port, host: '127.0.0.1' })
  // Waiting orders and alerts are looked at by time, not by a change of price, so they can react
  // up to one beat late.
  const beat = setInterval(() => {
    broker.trading.watch()
    alerts.watch()
  }, BEAT)
  // The port is asked of the server, since a port of 0 lets the system choose one.
  return {
    port: portOf(server),
    buildSettings: buildSettings(portOf(server)),
    broker,
    standardUser: howToLogIn(practiceUsers[0]!),
    close() {
      // The timer stops first, so that no beat falls into the shutdown. The promise returned is
      // done when the server is closed.
      clearInterval(beat)
      push.close()
      return server.close()
    },
  }
}

/** Sets the market's clock to a time that `Date` understands. Without one it is right again. */
const clockService = (market: PracticeMarket): Service => ({
  'POST /practice/clock': ({ params: { time, stands } }) =>
    market.setClock(time === undefined ? undefined : new Date(time as string | number).getTime(), {
      stands: Boolean(stands),
    }),
})

async function respond(request: FastifyRequest, reply: FastifyReply, answer: Service[keyof Service]) {
  // Query and body become one set of params; where both have a name, the body wins.
  const params = { ...(request.query as object), ...(request.body as object) }
  try {
    const data = await answer({ params, headers: request.headers, host: request.host })
    // Content goes out as it is, with its own type and without the envelope.
    if (data instanceof Content) return reply.type(data.type).send(data.body)
    return { code: 0, msg: '', data: data ?? null }
  } catch (error) {
    // A refusal is an ordinary answer with a code other than success, its message in the caller's
    // language. Other errors are thrown on, and Fastify answers those as server errors.
    if (error instanceof Refusal)
      return { code: error.code, msg: inLanguage(error.msg, request.headers), data: error.data }
    throw error
  }
}

/** The web build, with the build settings written into its page. */
function servePages(server: FastifyInstance) {
  const folder = path.resolve('dist/ui')

  server.get('/', (_request, reply) => {
    // Read at each request, so a new build shows without a restart.
    const page = readFileSync(path.join(folder, 'index.html'), 'utf8')
    const settings = buildSettings(portOf(server))
    // The replacement is a function because replace would expand signs such as $& in a plain
    // string, and the settings could contain them.
    return reply
      .type('text/html')
      .header('content-security-policy', contentSecurity(settings.hostPageOrigin))
      .send(page.replace('id="build-settings">', () => `id="build-settings">${JSON.stringify(settings)}`))
  })
  server.get<{ Params: Record<'folder' | 'name', string> }>(
    '/:folder(^assets|icon$)/:name',
    (request, reply) => {
      // basename drops folders from the name, so the file is looked for directly in assets or
      // icon.
      const file = path.join(folder, request.params.folder, path.basename(request.params.name))
      return reply.type(contentTypeOf(file)).header('cache-control', 'max-age=3600').send(readFileSync(file))
    },
  )
}

/** Settings of a client that talks to the services on this port. */
function buildSettings(port: number): BuildSettings {
  // The file is written for port 8400. The port is replaced in the text before parsing, so it
  // changes in every address at once.
  return JSON.parse(readFileSync('settings/practice.json', 'utf8').replaceAll(':8400', `:${port}`))
}

/**
 * Call it only once the server listens: before that, address() gives null. servePages keeps to
 * this by asking inside its handler.
 */
const portOf = (server: FastifyInstance) => (server.server.address() as AddressInfo).port
