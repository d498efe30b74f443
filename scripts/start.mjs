// `npm start`: installs and builds what is missing, starts the practice services and opens the client.
import { installPackages, stop } from './setup.mjs'

installPackages()

/**
 * Imported only at this point: a static import would load before installPackages() had run, when
 * packages may still be absent.
 */
const { buildAll } = await import('./build.mjs')
await buildAll()

const web = process.argv.includes('--web')
const port = Number(process.env.PORT ?? 8400)
const practice = await startPractice()
console.log(`Practice services run on port ${practice.port}. Log in with ${practice.standardUser}.`)

const { openClient } = await import('./openClient.mjs')
const client = await openClient({ settings: practice.buildSettings, web })
if (client) console.log(`The client opens in ${client.name}. Ctrl+C ends it.`)
else console.log(`Open ${pageAddress()} in a browser. Ctrl+C ends the services.`)

/**
 * Closes the client before the services it talks to. A signal leads here, and so does the user
 * closing the client. With --web there is no client, so just a signal ends the services.
 */
const end = async () => {
  await client?.close()
  await practice.close()
  process.exit()
}
process.on('SIGINT', end)
process.on('SIGTERM', end)
client?.ended.then(end)

/** The client speaks Chinese unless told otherwise. */
function pageAddress() {
  // A locale such as zh-HK gets the bare address, en-US gets ?langType=3.
  const isChinese = Intl.DateTimeFormat().resolvedOptions().locale.startsWith('zh')
  return `http://pc-valtish.localhost:${practice.port}/${isChinese ? '' : '?langType=3'}`
}

async function startPractice() {
  const { createPractice } = await import('../dist/practice/server.js')
  try {
    return await createPractice({ port })
  } catch (error) {
    // Just a busy port is explained to the user; other errors go on with their stack.
    if (error.code !== 'EADDRINUSE') throw error
    return stop(
      `Port ${port} is busy: another program, or another npm start, uses it. PORT=8500 npm start takes another.`,
    )
  }
}
