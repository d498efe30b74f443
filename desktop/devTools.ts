import { EventEmitter } from 'node:events'
import type { Readable, Writable } from 'node:stream'
import type { ProtocolMapping } from 'devtools-protocol/types/protocol-mapping'

type Commands = ProtocolMapping.Commands

interface Message {
  id?: number
  sessionId?: string
  method?: string
  params?: unknown
  result?: unknown
  error?: { message: string }
}

interface Waiting {
  sessionId?: string
  resolve(result: never): void
  reject(error: Error): void
}

/** The browser, or one page or frame in it. Ends with the event `gone`. */
export class Session extends EventEmitter<ProtocolMapping.Events & { gone: [] }> {
  constructor(
    private readonly devTools: DevTools,
    readonly id?: string,
  ) {
    super()
  }

  send<C extends keyof Commands>(
    command: C,
    ...params: Commands[C]['paramsType']
  ): Promise<Commands[C]['returnType']> {
    return this.devTools.send(command, params[0], this.id)
  }

  /** The value of an expression in the page, or what its promise brings. */
  async evaluate<T>(expression: string): Promise<T> {
    const answer = await this.send('Runtime.evaluate', {
      expression,
      awaitPromise: true,
      returnByValue: true,
    })
    return answer.result.value
  }
}

/**
 * The browser's own debugging protocol over two pipes. Nobody else on the machine can reach them, and it takes
 * no library: the usual ones need longer to load than the browser to start.
 */
export class DevTools {
  readonly browser = new Session(this)
  private readonly sessions = new Map<string | undefined, Session>([[undefined, this.browser]])
  private readonly waiting = new Map<number, Waiting>()
  private lastId = 0

  constructor(
    private readonly input: Writable,
    output: Readable,
  ) {
    let rest = ''
    output.setEncoding('utf8')
    output.on('data', (chunk: string) => {
      const messages = (rest + chunk).split('\0')
      rest = messages.pop()!
      for (const message of messages) this.receive(JSON.parse(message))
    })
    output.on('close', () => [...this.sessions.keys()].forEach((id) => this.end(id)))
    input.on('error', () => {}) // the end of the browser is told by its output
  }

  send(method: string, params: unknown, sessionId?: string): Promise<never> {
    return new Promise((resolve, reject) => {
      if (!this.sessions.has(sessionId)) return reject(new Error(`${method}: the page is gone`))
      this.waiting.set(++this.lastId, { sessionId, resolve, reject })
      this.input.write(`${JSON.stringify({ id: this.lastId, method, params, sessionId })}\0`)
    })
  }

  /** Pages and frames are attached by `Target.setAutoAttach`. */
  session(id: string): Session {
    const session = this.sessions.get(id) ?? new Session(this, id)
    this.sessions.set(id, session)
    return session
  }

  private receive({ id, sessionId, method, params, result, error }: Message) {
    if (id !== undefined) {
      const waiting = this.waiting.get(id)
      this.waiting.delete(id)
      if (error) waiting?.reject(new Error(error.message))
      else waiting?.resolve(result as never)
      return
    }
    // The names and contents of events are the browser's.
    ;(this.sessions.get(sessionId) as EventEmitter | undefined)?.emit(method!, params)
    if (method === 'Target.detachedFromTarget') this.end((params as { sessionId: string }).sessionId)
  }

  private end(sessionId?: string) {
    const session = this.sessions.get(sessionId)
    this.sessions.delete(sessionId)
    for (const [id, waiting] of this.waiting) {
      if (waiting.sessionId !== sessionId) continue
      this.waiting.delete(id)
      waiting.reject(new Error('the page is gone'))
    }
    session?.emit('gone')
  }
}
