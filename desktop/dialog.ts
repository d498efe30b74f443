/*
 * Turns a question into a generated page with buttons, loads it into a new window and waits for a
 * promise in that page to bring the index of the button pressed.
 */
import type { BaseWindow, MessageBoxOptions } from 'electron'
import { browser } from './browser'
import { BrowserWindow } from './browserWindow'

export const dialog = {
  /** Asks in a small window of its own. */
  async showMessageBox(...args: [MessageBoxOptions] | [window: BaseWindow, options: MessageBoxOptions]) {
    const { message, buttons = ['OK'], cancelId = 0 } = args.at(-1) as MessageBoxOptions
    const zoom = browser.zoomFactor
    const box = new BrowserWindow({
      width: Math.round(360 * zoom),
      height: Math.round(140 * zoom),
      center: true,
    })
    const ask = async () => {
      // Encoded because a bare `#`, as in the `&#60;` that `escape` writes, would start the
      // address's fragment and cut the page short.
      await box.loadURL(`data:text/html;charset=utf-8,${encodeURIComponent(makePage(message, buttons))}`)
      return (await box.webContents.executeJavaScript('pressed')) as number
    }
    // Closing the window ends its session, which rejects the pending call; without a `cancelId`
    // that counts as button 0.
    const response = await ask().catch(() => cancelId) // closed without an answer
    if (!box.isDestroyed()) box.destroy()
    return { response, checkboxChecked: false }
  },
}

const makePage = (message: string, buttons: string[]) => `<!doctype html>
<title>${escape(message)}</title>
<style>
  body { display: flex; flex-direction: column; justify-content: space-between; height: 100vh }
  body { margin: 0; padding: 20px; box-sizing: border-box; font: 14px system-ui }
  nav { display: flex; justify-content: end; gap: 8px }
  button { padding: 6px 14px; font: inherit }
</style>
${escape(message)}
<nav>${buttons.map((text, index) => `<button${index ? '' : ' autofocus'}>${escape(text)}</button>`).join('')}</nav>
<script>
  var pressed = new Promise((resolve) => {
    document.querySelectorAll('button').forEach((button, index) => { button.onclick = () => resolve(index) })
  })
</script>`

/**
 * Works in one pass, so the `&` it writes is not escaped again: `a<b` gives `a&#60;b`.
 */
const escape = (text: string) => text.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`)
