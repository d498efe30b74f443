import type { MessageBoxOptions } from 'electron'
import { BrowserWindow } from './browserWindow'

export const dialog = {
  /** Asks in a small window; closing it gives the answer of `cancelId`. */
  async showMessageBox({ message, buttons = ['OK'], cancelId = 0 }: MessageBoxOptions) {
    const box = new BrowserWindow({ width: 380, height: 150, center: true })
    const answer = new Promise<number>((resolve) => {
      box.webContents.on('did-navigate-in-page', (_event, url: string) => resolve(Number(url.split('#')[1])))
      box.on('closed', () => resolve(cancelId))
    })
    await box.loadURL(`data:text/html;charset=utf-8,${encodeURIComponent(makePage(message, buttons))}`)
    const response = await answer
    if (!box.isDestroyed()) box.destroy()
    return { response, checkboxChecked: false }
  },
}

const makePage = (message: string, buttons: string[]) => `<!doctype html>
<title>${escape(message)}</title>
<style>
  body { display: grid; align-content: space-between; height: 100vh; margin: 0; padding: 24px; box-sizing: border-box; font: 15px system-ui }
  p { margin: 0 }
  nav { display: flex; justify-content: end; gap: 8px }
  a { padding: 6px 16px; border: 1px solid #bbb; border-radius: 4px; color: inherit; text-decoration: none }
</style>
<p>${escape(message)}</p>
<nav>${buttons.map((text, index) => `<a href="#${index}"${index ? '' : ' autofocus'}>${escape(text)}</a>`).join('')}</nav>`

const escape = (text: string) => text.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`)
