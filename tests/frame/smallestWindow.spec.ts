/*
 * Measures the layout of the desktop program's frame in its smallest window, for three languages
 * and three zoom factors. The test starts practice services and the program, logs in, and for each
 * combination runs findFaults inside the page, which returns a sentence for each fault. An empty
 * list is a pass, so a failure names the elements concerned. What counts is the boxes of visible
 * texts, pictures and icons, not those of the elements that merely contain them.
 */
import { mkdirSync, writeFileSync } from 'node:fs'
import path from 'node:path'
import { expect } from '@playwright/test'
import { LoginWindow } from '../loginWindow'
import { test } from '../program'

const SMALLEST = { width: 1279, height: 760 }

test('in the smallest window nothing of the frame overlaps, wraps or is cut off', async ({ program }) => {
  test.slow()
  // The services are loaded from the built output under the working directory, so a build has to
  // exist before this test runs.
  const { createPractice } = await import(`${process.cwd()}/dist/practice/server.js`)
  const services = await createPractice({ port: 0, deliver: () => {} })
  mkdirSync(path.dirname(program.settingsFile), { recursive: true })
  // The settings must be on disk before the client starts. A zoom of 1 lets the loop below work
  // out the other sizes from a known scale.
  writeFileSync(program.settingsFile, JSON.stringify({ zoomFactor: { value: 1, time: null } }))
  await program.startClient(services.buildSettings)
  await new LoginWindow(await program.window('#/login')).logIn()
  const main = await program.window('#/quote')

  for (const language of ['1', '2', '3']) {
    await main.evaluate((value) => {
      window.shellHost!.writeSetting('langType', { value, time: null })
      location.reload()
    }, language)
    // After the reload the frame fills up bit by bit. Measuring before the three amounts and the
    // clock are there would miss them.
    await expect(main.locator('.index-detail .amount')).toHaveCount(3)
    await expect(main.locator('time')).toBeVisible()
    for (const zoom of [1, 1.2, 1.5]) {
      const { width, height } = SMALLEST
      // A zoom leaves fewer CSS pixels for the page, so it is imitated by a smaller viewport: at
      // 1.5 the window of 1279 by 760 becomes 852 by 506.
      await main.setViewportSize({ width: Math.floor(width / zoom), height: Math.floor(height / zoom) })
      // Playwright sends the source text of findFaults to the page, so that function may use only
      // what is declared inside it or exists in the browser.
      expect(await main.evaluate(findFaults), `language ${language}, zoom ${zoom}`).toEqual([])
    }
  }
  await services.close()
})

/** Looks at each text, picture and icon of the frame. */
function findFaults(): string[] {
  const faults: string[] = []

  /** Where an element has something to see of its own. */
  function boxesOf(element: Element): DOMRect[] {
    // Node type 3 is text. Only text directly in the element counts; that of its children is
    // measured when their turn comes.
    const texts = [...element.childNodes].filter((node) => node.nodeType === 3 && node.textContent!.trim())
    if (!texts.length) return element.matches('img, .iconfont') ? [element.getBoundingClientRect()] : []
    // The range runs from the first own text to the last. It yields a rectangle for each line,
    // which is how a wrapped text becomes visible.
    const range = document.createRange()
    range.setStart(texts[0]!, 0)
    range.setEndAfter(texts.at(-1)!)
    // Letters are lower than the box of their font.
    return [...range.getClientRects()].map(
      ({ x, y, width, height }) => new DOMRect(x, y + 3, width, height - 6),
    )
  }

  for (const part of document.querySelectorAll('.app-header, .side, .quote .pelwyn-tabs, .app-footer')) {
    const items = [...part.querySelectorAll('*')]
      .filter((element) => element.checkVisibility())
      .map((element) => ({
        element,
        boxes: boxesOf(element),
        name: element.textContent || element.className,
      }))
      .filter(({ boxes }) => boxes.length)

    for (const { element, boxes, name } of items) {
      // Boxes on one line share the same top, so a differing one means that the text has gone on
      // to a second line.
      if (boxes.some(({ top }) => top !== boxes[0]!.top)) faults.push(`${name} wraps`)
      // Climbs from the element to the part that holds it. Since items are descendants of the
      // part, the loop meets it and ends there.
      for (let around = element; ; around = around.parentElement!) {
        const edge = around.getBoundingClientRect()
        const isInside = boxes.every(
          ({ left, right, top, bottom }) =>
            left > edge.left - 1 && right < edge.right + 1 && top > edge.top - 1 && bottom < edge.bottom + 1,
        )
        // An ancestor with visible overflow cuts nothing, so sticking out of it is no fault. The
        // part itself is a limit in any case.
        const isCutting = around === part || getComputedStyle(around).overflow !== 'visible'
        if (isCutting && !isInside) faults.push(`${name} is cut off`)
        if (around === part) break
      }
    }

    // Each pair is compared once, by the first box of either.
    for (const [index, one] of items.entries())
      for (const other of items.slice(index + 1)) {
        const [a, b] = [one.boxes[0], other.boxes[0]]
        const width = Math.min(a!.right, b!.right) - Math.max(a!.left, b!.left)
        const height = Math.min(a!.bottom, b!.bottom) - Math.max(a!.top, b!.top)
        // Up to one pixel is allowed for rounding: boxes from 0 to 50 and from 49.5 to 90 share
        // 0.5 and pass.
        if (width > 1 && height > 1) faults.push(`${one.name} overlaps ${other.name}`)
      }
  }
  return faults
}
