import { expect, test } from '../client'

/** Topics of stocks that stand in the footer and in the watch list of a new user are there throughout. */
const ALWAYS = /\.(HSI|HSCEI|HSCCI|HSTECH|DIA|QQQ|SPY)\./

test('after many changes of stock the push service tells only about the one on screen', async ({
  login,
  page,
  services,
}) => {
  await login.logIn()
  await expect(page.locator('.watch-list-table')).toBeVisible()
  const topics = async () => {
    const { data } = await (await fetch(`http://localhost:${services.port}/practice/push`)).json()
    return (data.topics as string[]).filter((topic) => !ALWAYS.test(topic)).sort()
  }
  const open = (id: string) => page.evaluate((id) => void (location.hash = `#/optional/${id}`), id)

  const others = ['hk00005', 'usMSFT', 'sh600519', 'sgD05', 'us.DJI', 'hk00001', 'hk13000', 'usAAPL']
  for (let turn = 0; turn < 60; turn++) {
    await open(others[turn % others.length]!)
    // Some stay until first answers come, some until all have, most for no time.
    if (turn % 3 === 0) await page.waitForTimeout([20, 100, 500][(turn / 3) % 3]!)
  }
  await open('hk00700')
  await expect(page.locator('.stock-detail .order li')).toHaveCount(10)
  await expect
    .poll(topics)
    .toEqual([
      'q.rt.v2.hk.00700.full',
      'q.rt.v2.hk.00700.mobile_brf1',
      'q.tk.v2.hk.00700',
      'q.ts.v2.hk.00700.futu',
    ])

  await page.evaluate(() => void (location.hash = '#/quote'))
  await expect.poll(topics).toEqual([])
})
