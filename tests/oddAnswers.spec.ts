import { expect, test } from './client'
import { replay, type Change } from './replay'
import { go, journeys, USER } from './screens'

/** Puts another value in place of each part of an answer, the innermost first. */
function deep(change: Change): Change {
  const walk = (part: unknown): unknown => {
    if (Array.isArray(part)) return change(part.map(walk))
    if (typeof part !== 'object' || part === null) return change(part)
    return change(Object.fromEntries(Object.entries(part).map(([name, value]) => [name, walk(value)])))
  }
  return walk
}

/** The `null` comes last: in some lists the place tells what a record is. */
function writeOddly(part: unknown) {
  if (typeof part === 'number') return String(part)
  return Array.isArray(part) && typeof part[0] === 'object' ? [...part, null] : part
}

const leaveOut = (part: unknown) => (typeof part === 'object' ? part : null)

/** What a service may say in place of its true answer, and how a screen takes it. */
const odd: { name: string; change: Change; reads: 'as true' | 'as empty' | 'as failure' | 'somehow' }[] = [
  { name: 'numbers as text, null among records', reads: 'as true', change: deep(writeOddly) },
  { name: 'records without fields', reads: 'somehow', change: deep(leaveOut) },
  { name: 'null', reads: 'as empty', change: () => null },
  { name: 'nothing in it', reads: 'as empty', change: (data) => (Array.isArray(data) ? [] : {}) },
  { name: 'another kind', reads: 'as failure', change: (data) => (Array.isArray(data) ? {} : []) },
]

const SIGNS_OF_A_FAULT = /NaN|undefined|null|Infinity|\[object|頁面加載失敗/

for (const [journey, { stock, screens }] of Object.entries(journeys))
  test(`odd answers about ${journey} take no screen down, and none passes for another`, async ({
    login,
    page,
    services,
  }) => {
    test.slow() // opens its screens up to forty times
    const setFaults = (faults: object[]) =>
      fetch(`http://localhost:${services.port}/practice/faults`, {
        method: 'PUT',
        headers: { 'content-type': 'application/json' },
        body: JSON.stringify({ faults }),
      })
    // What is first asked for later has the figures of before.
    await page.request.post(`http://localhost:${services.port}/practice/clock`, { data: { stands: true } })
    await setFaults([{ path: '/ws', kind: 'refuse' }]) // what is pushed would change the screens
    await login.logIn(USER)
    await expect(page).toHaveURL(/optionalStock$/)
    const answers = await replay(page)
    const errors: string[] = []
    page.on('pageerror', (error) => errors.push(String(error)))
    page.on('console', (line) => line.type() === 'error' && errors.push(line.text()))
    if (stock) {
      await go(`#/optional/${stock}`)(page)
      await expect(page.locator('.stock-detail')).toContainText(stock.slice(2))
      await answers.rest()
    }

    for (const [name, { calls, open, leave, area, isPolled }] of Object.entries(screens)) {
      const isAsked = (call: string) => [...answers.asked].some((path) => path.endsWith(call))
      const read = () => page.locator(area).innerText()
      /** Opens the screen, and leaves it when all is said about it. */
      const show = async (isReady: () => boolean, look: () => Promise<unknown>) => {
        answers.asked.clear()
        await open(page)
        await expect.poll(isReady, { intervals: [20], message: `${name}: ${calls}` }).toBe(true)
        await answers.rest()
        await look()
        await leave(page)
      }
      const isWhole = () => calls.every(isAsked)
      await show(isWhole, read)
      let truth = ''
      await show(isWhole, () =>
        expect.poll(async () => truth === (truth = await read()), { intervals: [200] }).toBe(true),
      )

      for (const { name: oddity, change, reads } of odd)
        // Some calls follow from the answers to others: their turn comes when those are true.
        for (let left = calls; left.length; left = left.filter((call) => !isAsked(call))) {
          errors.length = 0
          answers.change(left, change)
          await show(
            () => left.some(isAsked),
            async () => {
              const what = `${name}, ${oddity}: ${left.filter(isAsked)}`
              if (reads === 'as true') await expect.soft.poll(read, what).toBe(truth)
              const text = await read()
              expect.soft(text, what).not.toMatch(SIGNS_OF_A_FAULT)
              if (reads === 'as empty' && !isPolled) expect.soft(text, what).not.toContain('失敗')
              if (reads === 'as failure') expect.soft(text, what).not.toContain('暫無')
              expect.soft(errors, what).toEqual([])
            },
          )
          answers.change([])
        }
    }
    await setFaults([])
    await page.unrouteAll({ behavior: 'ignoreErrors' }) // the page still asks for what it shows
  })
