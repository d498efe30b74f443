/*
 * Serves a page folder and made-up stock quotes from one local port, over HTTP and WebSocket. A
 * POST gets the data of answerTo or else a list of quotes for all stocks, a preflight gets headers
 * alone, and other requests get files, the start page with its settings filled in. A subscribe
 * message starts a timer whose pushes take their prices from the same function as the list.
 */
import { readFileSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import path from 'node:path'
import { json } from 'node:stream/consumers'
import { WebSocketServer, type WebSocket } from 'ws'
import { readCommand, socketCommand, socketFrame } from '../../src/net/push/frames'
import { stockIds } from './stocks'

const types: Record<string, string> = { '.html': 'text/html', '.js': 'text/javascript', '.css': 'text/css' }

/** The data for a call that is not about quotes. */
type AnswerTo = (path: string, question: never) => unknown

interface Options {
  answerTo?: AnswerTo
  /** So many stocks are pushed, round and round. */
  stocks?: number
}

/** Serves the page and its quotes, and pushes so many a second. */
export async function startServer(
  folder: string,
  pushesPerSecond: number,
  { answerTo, stocks = stockIds.length }: Options = {},
) {
  const server = createServer(async (request, response) => {
    // Browsers refuse '*' on calls with credentials, so the caller's own origin is sent back.
    response.setHeader('access-control-allow-origin', request.headers.origin ?? '*')
    response.setHeader('access-control-allow-credentials', 'true')
    response.setHeader(
      'access-control-allow-headers',
      request.headers['access-control-request-headers'] ?? '*',
    )
    if (request.method === 'OPTIONS') return response.end()
    if (request.method === 'POST') {
      // The body is read only when there is an answerTo. Its result is not awaited, so it must be
      // the data itself and no promise; a falsy one leads to the list below.
      const answer = answerTo?.(request.url!, (await json(request)) as never)
      if (answer) return response.end(JSON.stringify({ code: 0, msg: '', data: answer }))
      const list = stockIds.map((id, i) => ({
        market: 'hk',
        symbol: id.slice(2),
        name: `Stock ${i}`,
        ...quoteOf(i),
      }))
      return response.end(JSON.stringify({ code: 0, msg: '', data: { list } }))
    }
    const file = request.url === '/' ? 'index.html' : request.url!
    response.setHeader('content-type', types[path.extname(file)] ?? 'application/octet-stream')
    response.end(file === 'index.html' ? pageFor(port) : readFileSync(path.join(folder, file)))
  })
  const sockets = new WebSocketServer({ server })
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  const { port } = server.address() as AddressInfo

  function pageFor(port: number) {
    const settings = readFileSync('settings/practice.json', 'utf8').replaceAll(':8400', `:${port}`)
    return readFileSync(path.join(folder, 'index.html'), 'utf8').replace(
      'id="build-settings">',
      `$&${settings}`,
    )
  }

  let pushing: NodeJS.Timeout
  sockets.on('connection', (socket) =>
    socket.on('message', (message: Buffer) => {
      const command = readCommand(message)
      if (command === socketCommand.subscribe) pushing = pushTo(socket, pushesPerSecond, stocks)
      else socket.send(socketFrame(command, { error: { code: 0 } }))
    }),
  )

  return {
    port,
    close() {
      clearInterval(pushing)
      // Sockets that stay open would keep server.close() from finishing.
      for (const socket of sockets.clients) socket.terminate()
      server.close()
    },
  }
}

function pushTo(socket: WebSocket, pushesPerSecond: number, stocks: number) {
  const start = performance.now()
  let sent = 0
  return setInterval(() => {
    // Counts from the elapsed time, so that a late timer catches up: at 500 a second, 3 are sent
    // after 5 ms and 2 more after 10.
    const due = ((performance.now() - start) / 1000) * pushesPerSecond
    for (; sent < due; sent++) {
      const i = sent % stocks
      const code = stockIds[i]!.slice(2)
      // Time since the epoch, which a page with another time origin can compare with its own.
      const quoteData = { ...quoteOf(i + sent), sentAt: performance.timeOrigin + performance.now() }
      const quote = { id: { market: 3, code }, quoteData, msInfo: { status: 3, desc: 'Trading' } }
      socket.send(
        socketFrame(socketCommand.push, {
          topic: `q.rt.v2.hk.${code}.mobile_brf1`,
          quote: [{ rt: { quote } }],
        }),
      )
    }
  }, 5)
}

/** Every call another price. */
function quoteOf(turn: number) {
  // Stays from 10000 to 10996, within low and high. With 2000 stocks, turn grows by 2000 between
  // two pushes of the same stock, so its price rises by 6 until the remainder wraps.
  const latestPrice = 10_000 + (turn % 997)
  const [netchng, volume] = [latestPrice - 10_500, 1000 * turn]
  // latestTime is so large that neighbouring doubles are 4 apart, so 4 is the smallest step that
  // gives each turn its own value.
  return {
    latestPrice,
    netchng,
    pctchng: Math.round((10_000 * netchng) / 10_500),
    open: 10_400,
    high: 11_000,
    low: 10_000,
    preClose: 10_500,
    volume,
    amount: volume * latestPrice,
    turnoverRate: 120,
    latestTime: 20260504093000000 + turn * 4,
    trdStatus: 2,
    priceBase: 3,
    level: 3,
  }
}
