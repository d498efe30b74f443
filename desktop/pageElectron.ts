import type { Rectangle } from 'electron'

// The part of `electron` that preload scripts use, over the one function through which a page reaches the shell.

/** Given to the script alone: by the time the page's own scripts run, it is gone from the window. */
declare const sendToShell: (message: string) => void

export interface PageMessage {
  channel: string
  args: unknown[]
  title: string
  /** Work area of the screen that holds the page. */
  workArea: Rectangle
}

/** Chromium tells where on the desktop a screen lies. */
type DetailedScreen = Screen & { availLeft: number; availTop: number }

type Listener = (event: never, ...args: never[]) => void
const listeners = new Map<string, Listener[]>()

function receive({ channel, args }: Pick<PageMessage, 'channel' | 'args'>) {
  for (const listener of listeners.get(channel) ?? []) listener({} as never, ...(args as never[]))
}

addEventListener('shell-message', (event) => receive((event as CustomEvent).detail))
addEventListener('message', (event) => {
  if (window !== top && event.source === parent && event.data?.channel) receive(event.data)
})

export const ipcRenderer = {
  send(channel: string, ...args: unknown[]) {
    const { availLeft: x, availTop: y, availWidth: width, availHeight: height } = screen as DetailedScreen
    const message: PageMessage = { channel, args, title: document.title, workArea: { x, y, width, height } }
    sendToShell(JSON.stringify(message))
  },
  on(channel: string, listener: Listener) {
    listeners.set(channel, [...(listeners.get(channel) ?? []), listener])
  },
  off(channel: string, listener: Listener) {
    listeners.set(
      channel,
      (listeners.get(channel) ?? []).filter((one) => one !== listener),
    )
  },
  /** The window that frames this page hears it as a `message` event, and answers with one of the same form. */
  sendToHost(channel: string, ...args: unknown[]) {
    parent.postMessage({ channel, args }, '*')
  },
}

/** As in Electron, a page gets copies across, and an error for what cannot be copied, such as a Vue proxy. */
const copy = (value: unknown) => (typeof value === 'function' ? value : structuredClone(value))

type Api = Record<string, (...args: unknown[]) => unknown>

export const contextBridge = {
  exposeInMainWorld(name: string, api: string | Api) {
    const value =
      typeof api === 'string'
        ? api
        : Object.fromEntries(
            Object.entries(api).map(([key, call]) => [key, (...args: unknown[]) => call(...args.map(copy))]),
          )
    Object.defineProperty(window, name, { value, enumerable: true })
  },
}
