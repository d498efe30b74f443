import { contextBridge, ipcRenderer } from 'electron'
import { readBrokerPageArgument } from './brokerPageArgument'
import { callShellBridge } from './shellRequests'

/** Asks the window that shows this page; its answers reach all who have asked so far. */
function askHost(question: string, answer: string) {
  return (callback: (value: unknown) => void) => {
    ipcRenderer.on(answer, (_event, value) => callback(value))
    ipcRenderer.sendToHost(question)
  }
}

const { origins, sysLangType } = readBrokerPageArgument(process.argv)
const { windowFocus: _windowsOnly, ...bridge } = callShellBridge

const offered = {
  sysLangType,
  callShellBridge: bridge,
  getShellToken: askHost('get-token', 'web-token'),
  shellInputPassword: askHost('start-input-password', 'finish-input-password'),
  shellSendHost: (name: string) => ipcRenderer.sendToHost(name),
}

if (origins.includes(location.origin))
  for (const [name, value] of Object.entries(offered)) contextBridge.exposeInMainWorld(name, value)
