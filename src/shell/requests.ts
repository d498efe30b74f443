import { ipcMain, type IpcMainEvent, type WebFrameMain } from 'electron'
import { brokerOrigins } from './brokerPages'
import { hostOperations } from './hostOperations'
import { isEntryPage } from './pages'
import { windowOperations } from './windowOperations'

type Operation = (request: never, sender: Electron.WebContents) => unknown

const { 'window-focus': _windowsOnly, ...brokerOperations } = windowOperations

/** What the page in a frame may ask for: all that a window of ours can do, less for the broker's pages. */
function operationsFor(frame: WebFrameMain | null): Record<string, Operation> | undefined {
  if (!frame) return
  if (!frame.parent && isEntryPage(frame.url)) return { ...windowOperations, ...hostOperations }
  if (brokerOrigins().includes(frame.origin)) return brokerOperations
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

async function carryOut(operations: Record<string, Operation>, request: Request, event: IpcMainEvent) {
  try {
    if (!Object.hasOwn(operations, request.eventName)) throw new Error('event not support')
    return { payload: await operations[request.eventName](request as never, event.sender) }
  } catch (error) {
    return { err: { message: (error as Error).message } }
  }
}
