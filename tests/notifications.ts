import type { Page } from '@playwright/test'

/** The system's notifications of a page stand in it as buttons: a browser without a display shows none. */
export const showNotifications = (page: Page) =>
  page.evaluate(() => {
    window.Notification = class {
      static requestPermission = async () => 'granted'
      onclick?: () => void
      constructor(title: string, { body = '' } = {}) {
        const button = document.createElement('button')
        button.textContent = `${title} ${body}`
        button.onclick = () => this.onclick?.()
        document.body.prepend(button)
      }
      close() {}
    } as unknown as typeof Notification
  })
