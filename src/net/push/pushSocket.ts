import type { Message } from './frames'
import SocketWorker from './socketWorker?worker&inline'

/** What the push connection needs of a WebSocket. */
export interface PushSocket {
  onopen?(): void
  onmessage?(message: Message): void
  onclose?(): void
  send(frame: Uint8Array<ArrayBuffer>): void
  close(): void
}

/** A WebSocket that does its work beside the page. */
export function openPushSocket(address: string): PushSocket {
  const worker = new SocketWorker()
  const socket: PushSocket = {
    send: (frame) => worker.postMessage(frame),
    close: () => worker.postMessage(undefined),
  }
  worker.onmessage = ({ data }: MessageEvent<'open' | 'closed' | Message[]>) => {
    if (data === 'open') socket.onopen?.()
    else if (data === 'closed') socket.onclose?.()
    else for (const message of data) hand(message)
  }
  function hand(message: Message) {
    try {
      socket.onmessage?.(message)
    } catch (error) {
      reportError(error) // the others of the batch still get through
    }
  }
  worker.postMessage(address)
  return socket
}
