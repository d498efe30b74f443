import { readMessage, type Message } from './frames'

/**
 * Holds a connection in a thread of its own: to take in thousands of messages a second would keep the page
 * from drawing. The page gets them in batches.
 */
const BATCH_TIME = 10

let socket: WebSocket
let batch: Message[] = []

/** An address opens the connection, bytes are sent, nothing closes it. */
self.onmessage = ({ data }: MessageEvent<string | Uint8Array<ArrayBuffer> | undefined>) => {
  if (typeof data === 'string') connect(data)
  else if (data) socket.send(data)
  else socket.close()
}

function connect(address: string) {
  socket = new WebSocket(address)
  socket.binaryType = 'arraybuffer'
  socket.onopen = () => self.postMessage('open')
  socket.onmessage = ({ data }) => {
    if (!batch.length) setTimeout(handOver, BATCH_TIME)
    batch.push(readMessage(new Uint8Array(data)))
  }
  socket.onclose = () => {
    handOver()
    self.postMessage('closed')
    self.close()
  }
}

function handOver() {
  self.postMessage(batch)
  batch = []
}
