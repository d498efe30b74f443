/** What a user does with a chain. Each function is sent to the page as text, and so stands for itself. */

/** All strikes of all expiries. Tells how many contracts they have. */
export async function openAll(id: string) {
  const until = async (isThere: () => boolean) => {
    while (!isThere()) await new Promise((resolve) => setTimeout(resolve, 50))
  }
  const find = (selector: string) => [...document.querySelectorAll<HTMLElement>(selector)]
  location.hash = `#/quote/usOption/${id}`
  await until(() => find('.date-bar').length > 0)
  find('.classify .el-select__wrapper')[0]!.click()
  await until(() => find('.el-select-dropdown__item').some((item) => item.checkVisibility()))
  find('.el-select-dropdown__item')
    .find((item) => item.checkVisibility())!
    .click()
  for (const bar of find('.date-bar')) if (bar.ariaExpanded === 'false') bar.click()
  await until(() => find('.date-bar').every((bar) => bar.ariaExpanded === 'true' && bar.ariaBusy !== 'true'))
  const lines = find('.chain-table .body')[0]!.clientHeight / 24
  return 2 * (lines - find('.date-bar').length)
}

/** From the top to the end in so many frames. Milliseconds between them, and how many showed no contract. */
export async function scroll(frames: number) {
  const scroller = document.querySelector('.chain-table .scroller')!
  const { left, top, width, height } = scroller.getBoundingClientRect()
  const length = scroller.scrollHeight - scroller.clientHeight
  const times: number[] = []
  let empty = 0
  let last = 0
  for (let frame = 0; frame <= frames; frame++) {
    scroller.scrollTop = (length * frame) / frames
    const now = await new Promise<number>((resolve) => requestAnimationFrame(resolve))
    if (last) times.push(now - last)
    last = now
    await new Promise((resolve) => setTimeout(resolve)) // until it is drawn
    const place = document.elementFromPoint(left + width / 4, top + height / 2)
    if (!place?.closest('[data-code], .date-bar')) empty++
  }
  return { times, empty }
}

/** So many rows of contracts can be seen. */
export function countInView() {
  const { top, bottom } = document.querySelector('.chain-table .scroller')!.getBoundingClientRect()
  return [...document.querySelectorAll('.chain-table .row')].filter((row) => {
    const place = row.getBoundingClientRect()
    return place.bottom > top && place.top < bottom
  }).length
}
