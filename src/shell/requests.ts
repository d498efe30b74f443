import { ipcMain, type IpcMainEvent, type WebContents, type WebFrameMain } from 'electron'
import { brokerOrigins } from './brokerPages'
import { hostOperations } from './hostOperations'
import { isEntryPage } from './pages'
import { windowOperations } from './windowOperations'

type Operation = (request: never, sender: WebContents) => unknown
type Operations = Record<string, Operation>

const forWindows: Operations = { ...windowOperations, ...hostOperations }
const { 'window-focus': _forWindowsOnly, ...forBrokerPages }: Operations = windowOperations

/** What the page in a frame may ask for. A page from elsewhere may ask for nothing. */
function operationsFor(frame: WebFrameMain | null): Operations | undefined {
  if (!frame) return
  if (!frame.parent && isEntryPage(frame.url)) return forWindows
  if (brokerOrigins().includes(frame.origin)) return forBrokerPages
}

interface Request {
  eventName: string
  stamp: string
}

export function answerRequests() {
  ipcMain.on('regist-event', async (event, request: Request) => {
    const operations = operationsFor(event.senderFrame)
    if (!operations) return
    const answer = await carryOut(operations, request, event)
    if (!event.sender.isDestroyed()) event.reply('fire-event', { stamp: request.stamp, ...answer })
  })
}

async function carryOut(operations: Operations, request: Request, event: IpcMainEvent) {
  try {
    const operation = Object.hasOwn(operations, request.eventName) && operations[request.eventName]
    if (!operation) throw new Error('event not support')
    return { payload: await operation(request as never, event.sender) }
  } catch (error) {
    return { err: { message: (error as Error).message } }
  }
}
