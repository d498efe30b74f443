import type { WebFrameMain } from 'electron'
import type { Session } from './devTools'
import type { PageMessage } from './pageElectron'

/** As much of a frame as says who is speaking. The browser tells it, not the page. */
export type Frame = Pick<WebFrameMain, 'url' | 'origin'> & { parent: object | null }

export interface Received extends PageMessage {
  frame: Frame
  reply(channel: string, ...args: unknown[]): void
}

/**
 * Runs a preload script before each document of a page, or of a frame with a process of its own, and takes its
 * messages. The script alone gets hold of the function that sends them.
 */
export async function openChannel(
  session: Session,
  { script, args = [], isPage }: { script: string; args?: string[]; isPage: boolean },
  receive: (message: Received) => void,
) {
  const frames = new Map<string, { url: string; parentId?: string }>()
  const contexts = new Map<number, { origin: string; frameId: string }>()

  session.on('Page.frameNavigated', ({ frame }) => frames.set(frame.id, frame))
  session.on('Page.frameDetached', ({ frameId }) => frames.delete(frameId))
  session.on('Runtime.executionContextCreated', ({ context: { id, origin, auxData } }) =>
    contexts.set(id, { origin, frameId: auxData.frameId }),
  )
  session.on('Runtime.executionContextDestroyed', ({ executionContextId: id }) => contexts.delete(id))
  session.on('Runtime.executionContextsCleared', () => contexts.clear())

  session.on('Runtime.bindingCalled', ({ payload, executionContextId: contextId }) => {
    const { origin = '', frameId = '' } = contexts.get(contextId) ?? {}
    const { url = '', parentId } = frames.get(frameId) ?? {}
    receive({
      ...(JSON.parse(payload) as PageMessage),
      frame: { url, origin, parent: parentId ? {} : null },
      reply: (channel, ...args) => deliver(session, channel, args, contextId),
    })
  })

  await Promise.all([
    session.send('Page.enable'),
    session.send('Runtime.enable'),
    session.send('Runtime.addBinding', { name: 'sendToShell' }),
    session.send('Page.addScriptToEvaluateOnNewDocument', {
      source: `{
        const { sendToShell } = globalThis
        delete globalThis.sendToShell
        if (${isPage ? 'window === top' : 'true'}) {
          const process = { argv: ${JSON.stringify(args)} };
          ${script}
        }
      }`,
    }),
  ])
}

/** Without a context: to the page itself. */
export function deliver(session: Session, channel: string, args: unknown[], contextId?: number) {
  const detail = JSON.stringify({ channel, args })
  const expression = `dispatchEvent(new CustomEvent('shell-message', { detail: ${detail} }))`
  session.send('Runtime.evaluate', { expression, contextId }).catch(() => {}) // the page is gone
}
