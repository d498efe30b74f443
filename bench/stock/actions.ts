/** What a user does with the client. Each function is sent to the page as text, and so stands for itself. */

export async function logIn(account: string, password: string) {
  const nextFrame = () => new Promise((resolve) => requestAnimationFrame(resolve))
  const form = '[role=tabpanel]:last-of-type'
  document.querySelector<HTMLElement>('[role=tab]:last-of-type')!.click()
  await nextFrame()
  const texts = {
    [`${form} input:not([type=password])`]: account,
    [`${form} input[type=password]`]: password,
  }
  for (const [selector, text] of Object.entries(texts)) {
    const field = document.querySelector<HTMLInputElement>(selector)!
    field.value = text
    field.dispatchEvent(new Event('input', { bubbles: true }))
  }
  await nextFrame()
  document.querySelector<HTMLInputElement>(`${form} input`)!.form!.requestSubmit()
}

/** Opens a stock. Milliseconds until its price, book and trades are there, and that its slowest request took. */
export async function open(id: string) {
  performance.clearResourceTimings()
  const start = performance.now()
  location.hash = `#/optional/${id}`
  const has = (selector: string, text: RegExp) =>
    text.test(document.querySelector(`.stock-detail ${selector}`)?.textContent ?? '')
  const isShown = () =>
    has('h2 b', new RegExp(`^${id.slice(2)}$`)) &&
    has('.price-line b', /\d/) &&
    has('.order li', /\d/) &&
    has('.trade-detail li', /\d/)
  while (!isShown()) {
    if (performance.now() > start + 10_000) throw new Error(`${id} does not show`)
    await new Promise((resolve) => requestAnimationFrame(resolve))
  }
  const answers = performance
    .getEntriesByType('resource')
    .filter(({ name }) => /v3\/detail|v3-1\/tick/.test(name))
  return { shown: performance.now() - start, slowest: Math.max(...answers.map(({ duration }) => duration)) }
}

/** Milliseconds between frames. */
export async function watchFrames(seconds: number) {
  const frames: number[] = []
  const nextFrame = () => new Promise<number>((resolve) => requestAnimationFrame(resolve))
  const start = await nextFrame()
  for (let last = start; last < start + 1000 * seconds;) {
    const now = await nextFrame()
    frames.push(now - last)
    last = now
  }
  return frames
}
