import type { Server } from 'node:http'
import { WebSocketServer } from 'ws'
import type { Notice } from '../broker/broker'
import { MessageType, type Message } from '../broker/messages'
import { isOwnCaller } from '../callers'
import { PUSH } from '../faults'
import type { Service } from '../service'
import { serveConnection, type PushServices } from './connection'
import { createPublisher } from './publisher'

/** The push service: quotes as they change, and notices to users. */
export function createPush(server: Server, { market, broker, faults }: Omit<PushServices, 'publisher'>) {
  const publisher = createPublisher(market)
  const connections = new Set<ReturnType<typeof serveConnection>>()
  const sockets = new WebSocketServer({
    server,
    path: PUSH,
    verifyClient: ({ req }, decide) =>
      isOwnCaller(req.headers) ? decide(!faults.meet(PUSH, 'refuse'), 503) : decide(false, 403),
  })

  sockets.on('connection', (socket) => {
    const connection = serveConnection(socket, { market, broker, publisher, faults })
    connections.add(connection)
    socket.on('close', () => connections.delete(connection))
  })
  sockets.on('error', () => {}) // A busy port is told by the server that both share.
  faults.onDrop(() => sockets.clients.forEach((socket) => socket.terminate()))

  /** To one user, or to everybody. */
  function notify({ uuid, ...notice }: Partial<Pick<Notice, 'uuid'>> & Omit<Notice, 'uuid'>) {
    for (const connection of connections) if (!uuid || connection.isOf(uuid)) connection.notify(notice)
  }
  broker.onNotice(notify)

  const service: Service = {
    'GET /practice/push': () => ({ connections: connections.size, topics: publisher.topics() }),
    /** So many pushes a second, whether there is news or not; 0 goes back to the market's own rhythm. */
    'POST /practice/push': ({ params }) => publisher.setRate(Number(params.rate ?? 0)),
    /** Reminders and price alerts stand in the inbox too. */
    'POST /practice/notices'({ params }) {
      const { uuid, ...notice } = params as unknown as Partial<Notice> & Message
      if (notice.msgType === MessageType.service || notice.msgType === MessageType.priceAlert)
        for (const user of broker.users) if (!uuid || user.uuid === uuid) broker.messages.add(user, notice)
      notify({ uuid, ...notice })
    },
  }

  return {
    service,
    close() {
      publisher.stop()
      sockets.clients.forEach((socket) => socket.terminate())
      sockets.close()
    },
  }
}
