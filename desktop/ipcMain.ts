import { EventEmitter } from 'node:events'

/** Gets the messages of all pages; each event names the page and the frame that sent it. */
export const ipcMain = new EventEmitter()
