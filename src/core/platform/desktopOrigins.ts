/**
 * Where the client's pages stand in the desktop program. Electron gives them a scheme of their own. A browser takes
 * none, so there it is a host that can exist nowhere else: names under "invalid" never resolve.
 */
export const desktopOrigins = {
  electron: 'client://pages',
  browser: 'https://pages.client.invalid',
}
