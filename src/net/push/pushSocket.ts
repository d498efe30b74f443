import type { Message } from './frames'
import type { Order, Report } from './socketWorker'
import SocketWorker from './socketWorker?worker&inline'

/** What the push connection needs of a WebSocket, and a steady clock. */
export interface PushSocket {
  onopen?(): void
  onmessage?(message: Message): void
  onclose?(): void
  onbeat?(): void
  /** The computer has slept. */
  onwoken?(): void
  send(frame: Uint8Array<ArrayBuffer>): void
  close(): void
}

/** A WebSocket that does its work beside the page. */
export function openPushSocket(address: string, beatTime: number): PushSocket {
  const worker = new SocketWorker()
  const order = (what: Order) => worker.postMessage(what)
  const socket: PushSocket = { send: order, close: () => order(undefined) }

  worker.onmessage = ({ data: report }: MessageEvent<Report>) => {
    if (report === 'open') socket.onopen?.()
    else if (report === 'beat') socket.onbeat?.()
    else if (report === 'woken') socket.onwoken?.()
    else if (report === 'closed') socket.onclose?.()
    else report.forEach(hand)
  }
  function hand(message: Message) {
    try {
      socket.onmessage?.(message)
    } catch (error) {
      reportError(error) // the others of the batch still get through
    }
  }

  order({ address, beatTime })
  return socket
}
