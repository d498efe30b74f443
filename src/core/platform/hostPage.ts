import { platform } from './platform'

/** Asks the broker's page that frames this one for something outside the client, such as a login. */
export function postToHostPage(message: { action: string; payload?: object }) {
  const origin = platform.build.hostPageOrigin
  if (!origin) return
  console.log(`postMessage: ${JSON.stringify(message)}`)
  window.parent.postMessage(message, origin)
}
