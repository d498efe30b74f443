/** What a user does with the list, as a script does it. */

const find = (selector: string) => document.querySelector<HTMLElement>(`.list ${selector}`)!
const nextFrame = () => new Promise((resolve) => requestAnimationFrame(resolve))
const drawn = async () => (await nextFrame(), new Promise((resolve) => setTimeout(resolve)))

/** The row in the middle of the list. */
function middleRow() {
  const { left, top, width, height } = find('.scroller').getBoundingClientRect()
  return document.elementFromPoint(left + width / 2, top + height / 2)?.closest('[role=row]')
}
const isLoaded = () => /\d/.test(middleRow()?.querySelector('.right')?.textContent ?? '')

/** Milliseconds until the rows in view have their prices. */
async function settle() {
  const start = performance.now()
  while (!isLoaded()) await nextFrame()
  return performance.now() - start
}

/** From the top, as many pixels in each frame, however long one takes. */
export async function scroll(frames: number, step: number) {
  const scroller = find('.scroller')
  scroller.scrollTop = 0
  await drawn()
  await settle()
  let framesWithoutRows = 0
  for (let frame = 1; frame <= frames; frame++) {
    scroller.scrollTop = frame * step
    await drawn()
    if (!middleRow()) framesWithoutRows++
  }
  return { framesWithoutRows, settled: await settle() }
}

/** By one column after another. The longest time until the new order is there. */
export async function sort(times: number) {
  let longest = 0
  for (let i = 0; i < times; i++) {
    const headers = document.querySelectorAll<HTMLElement>('.list .header .right button')
    headers[i % headers.length]!.click()
    const start = performance.now()
    do await nextFrame()
    while (find('').matches('.outdated'))
    longest = Math.max(longest, performance.now() - start)
    await new Promise((resolve) => setTimeout(resolve, 300))
  }
  return longest
}
