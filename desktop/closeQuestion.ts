import type { Session } from './devTools'

/**
 * In the page, so that the browser asks before it closes the window. A page that moves on or loads itself again is not
 * closing; the browser's own keys for that do nothing, as in Electron.
 */
const SCRIPT = `{
  let isMoving = false
  navigation.addEventListener('navigate', ({ destination }) => {
    if (destination.sameDocument) return
    isMoving = true
    setTimeout(() => { isMoving = false }, 1000)
  })
  addEventListener('beforeunload', (event) => { if (!isMoving) event.preventDefault() })
  addEventListener('keydown', (event) => {
    if (event.key === 'F5' || ((event.ctrlKey || event.metaKey) && event.code === 'KeyR')) event.preventDefault()
  }, true)
}`

/** Has the shell decide whether the window of a page closes, by whatever way the user closes it. */
export function askBeforeClosing(session: Session, mayClose: () => Promise<boolean>) {
  session.on('Page.frameNavigated', ({ frame }) => {
    // A browser asks for pages alone that the user has touched.
    if (!frame.parentId)
      session.send('Runtime.evaluate', { expression: SCRIPT, userGesture: true }).catch(() => {})
  })
  session.on('Page.javascriptDialogOpening', async ({ type }) => {
    if (type !== 'beforeunload') return
    session.send('Page.handleJavaScriptDialog', { accept: await mayClose() }).catch(() => {}) // it has closed
  })
}
