import { app } from 'electron'
import { settingsFile } from './settings'

/** Exit code that asks `npm start` to start the client again. */
const AGAIN = 64

/** Starts the program anew, with the arguments that it had. */
export function relaunch() {
  settingsFile.flush()
  // `npm start` ends the services when the client has ended, so it must do the starting itself.
  if (process.env.CLIENT_SETTINGS) return app.exit(AGAIN)
  app.relaunch({ args: [...process.argv.slice(1), '--relaunch'] })
  app.exit(0)
}
