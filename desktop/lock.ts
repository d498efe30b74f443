import { createHash } from 'node:crypto'
import { once } from 'node:events'
import { rmSync } from 'node:fs'
import net from 'node:net'
import path from 'node:path'
import { dataFolder } from './dataFolder'

const address =
  process.platform === 'win32'
    ? `\\\\.\\pipe\\${createHash('md5').update(dataFolder).digest('hex')}`
    : path.join(dataFolder, 'running')

/** Whether no other program runs on this data folder. The lock ends with the process, however that ends. */
export const hasLock = await takeLock()

async function takeLock(): Promise<boolean> {
  if (await listen()) return true
  if (await isAnswered()) return false
  rmSync(address, { force: true }) // left behind by a process that was killed
  return listen()
}

async function listen(): Promise<boolean> {
  const server = net.createServer((socket) => socket.destroy()).unref()
  try {
    await once(server.listen(address), 'listening')
    return true
  } catch {
    return false
  }
}

async function isAnswered(): Promise<boolean> {
  const socket = net.connect(address)
  try {
    await once(socket, 'connect')
    return true
  } catch {
    return false
  } finally {
    socket.destroy()
  }
}
