import { receiveMessage, type Message } from './frames'

/**
 * Holds a connection in a thread of its own: to take in thousands of messages a second would keep the page
 * from drawing. The page gets them in batches.
 */
const BATCH_TIME = 10

/** A timer of one second that is so late has stood still. */
const SLEEP = 5000

let socket: WebSocket
let batch: Message[] = []

/** What the page wants: first a connection, then bytes sent, at last nothing more. */
export type Order = { address: string; beatTime: number } | Uint8Array<ArrayBuffer> | undefined

/** What the page gets. */
export type Report = 'open' | 'beat' | 'woken' | 'closed' | Message[]

const report = (what: Report) => self.postMessage(what)

self.onmessage = ({ data: order }: MessageEvent<Order>) => {
  if (!order) socket.close()
  else if ('address' in order) connect(order)
  else socket.send(order)
}

function connect({ address, beatTime }: { address: string; beatTime: number }) {
  socket = new WebSocket(address)
  socket.binaryType = 'arraybuffer'
  socket.onopen = () => report('open')
  socket.onmessage = ({ data }) => {
    const message = receiveMessage(data)
    if (!message) return
    if (!batch.length) setTimeout(handOver, BATCH_TIME)
    batch.push(message)
  }
  socket.onclose = () => {
    handOver()
    report('closed')
    self.close()
  }
  // The timers of a hidden page are too slow to keep a connection.
  setInterval(() => report('beat'), beatTime)
  watchForSleep()
}

/** Nobody tells a page that its computer has slept; the clock does. */
function watchForSleep() {
  let last = Date.now()
  setInterval(() => {
    const now = Date.now()
    if (now - last > SLEEP) report('woken')
    last = now
  }, 1000)
}

function handOver() {
  report(batch)
  batch = []
}
