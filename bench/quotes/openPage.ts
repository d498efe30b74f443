import type { Browser } from 'puppeteer-core'

/** Without Puppeteer's own page: it would have the browser report every single push. */
export async function openPage(browser: Browser, url: string) {
  const browserTools = await browser.target().createCDPSession()
  await browserTools.send('Target.createTarget', { url })
  const target = await browser.waitForTarget((one) => one.url() === url)
  const pageTools = await target.createCDPSession()
  // Processor time: what else the machine does counts little.
  await pageTools.send('Performance.enable', { timeDomain: 'threadTicks' })

  return {
    browserTools,
    pageTools,
    /** The value of an expression, or what it promises. */
    async run<T>(expression: string): Promise<T> {
      const { result, exceptionDetails } = await pageTools.send('Runtime.evaluate', {
        expression,
        returnByValue: true,
        awaitPromise: true,
      })
      if (exceptionDetails) throw new Error(exceptionDetails.exception?.description)
      return result.value
    },
    async readMetrics(): Promise<Record<string, number>> {
      const { metrics } = await pageTools.send('Performance.getMetrics')
      return Object.fromEntries(metrics.map(({ name, value }) => [name, value]))
    },
  }
}
