/*
 * Checks what reaches the user unasked, such as price alerts, notices and the question which
 * device gets real-time quotes, and what he sends back as feedback. The tests steer the practice
 * services from outside: they post a notice or a fault and then watch the pages react. Where two
 * pages take part, they are tabs of one context when they should act as one client, and separate
 * contexts when they should act as two devices.
 */
import { expect, test } from '../client'
import { LoginWindow } from '../loginWindow'
import { showNotifications } from '../notifications'

test('the notification of a price alert comes in one tab and opens the inbox, and the alert its stock', async ({
  login,
  page: first,
  context,
  services,
}) => {
  await showNotifications(first)
  await login.logIn()
  await expect(first).toHaveURL(/optionalStock$/)
  const other = await context.newPage()
  await other.goto('/')
  await showNotifications(other)
  // Asks the practice services how many push connections are open. The alert may go out only when
  // both tabs listen, or a single notification would prove nothing.
  const listeners = () =>
    first.evaluate(async () => (await (await fetch('/practice/push')).json()).data.connections)
  await expect.poll(listeners).toBe(2)
  const alert = {
    msgType: 6,
    title: 'Price alert',
    content:
      'Above 100. <a href="http://h5-practice.localhost:8400/alerts">Change</a><img src="x" onerror="alert(1)">',
    pushPloy: { jumpPageUrl: 'lumodesk-goto://stock?market=hk&code=00700' },
  }
  // The function runs in the page and cannot see the variables of the test, so the alert is handed
  // over as an argument.
  await first.evaluate((alert) => {
    const headers = { 'Content-Type': 'application/json' }
    return fetch('/practice/notices', { method: 'POST', headers, body: JSON.stringify(alert) })
  }, alert)
  const countTold = () =>
    Promise.all([first, other].map((tab) => tab.getByRole('button', { name: alert.title }).count()))
  await expect.poll(countTold).toContain(1)
  await first.waitForTimeout(1000) // if both told it, one would do so later
  const told = await countTold()
  // Either tab may be the one that tells it. Sorted, both [1, 0] and [0, 1] become [0, 1], while
  // [1, 1] fails.
  expect(told.toSorted()).toEqual([0, 1])
  // A 1 in the first place means that the first tab told it. The other one is closed, and the rest
  // goes on in the tab with the notification.
  const [page, silent] = told[0] ? [first, other] : [other, first]
  await silent.close()
  // The messages come at the second try.
  const fault = { path: '/message-center', kind: 'fail', times: 1 }
  // The fault has to be in place before the inbox opens, as it is meant for the first request for
  // messages.
  await page.request.post(`http://localhost:${services.port}/practice/faults`, { data: fault })
  await page.getByRole('button', { name: alert.title }).click()

  const inbox = page.getByRole('dialog', { name: '消息' })
  const link = page.waitForEvent('popup')
  await inbox.getByText('Change').click()
  await expect(await link).toHaveURL(/h5-practice.+alerts$/)
  await inbox.getByRole('button', { name: '系統公告' }).click()
  await expect(inbox.getByText('系統維護通知')).toHaveCount(30)
  // The first batch holds 30 announcements. Bringing the last one into view must load more of
  // them.
  await inbox.getByText('系統維護通知').last().scrollIntoViewIfNeeded()
  await expect.poll(() => inbox.getByText('系統維護通知').count()).toBeGreaterThan(30)

  await inbox.getByRole('button', { name: /Close|關閉/ }).click()
  await page.getByRole('button', { name: alert.title }).click()
  await inbox.getByText('Above 100').click()
  await expect(page).toHaveURL(/optional\/hk00700$/)
  await expect(inbox).toBeHidden()
})

test('real-time quotes go to the device that asks for them, and back', async ({ login, page, browser }) => {
  const user = { account: '800009', password: 'practice1' }
  const taken = page.getByText('您的賬戶在另一終端登錄使用')
  await login.logIn(user)
  await expect(page.locator('.watch-list-table .row').first()).toBeVisible()
  await expect(taken).toBeHidden()

  // browser.newPage makes a context of its own with separate storage, so this page counts as
  // another device. It needs the base address for the relative goto below.
  const other = await browser.newPage({ baseURL: page.url() })
  await other.goto('/')
  await new LoginWindow(other).logIn(user)
  await other.getByText('重新獲取').click()
  await expect(other.getByText('重新獲取')).toBeHidden()

  const question = page.getByRole('dialog', { name: '行情變化提醒' })
  await question.getByRole('button', { name: '使用延時報價' }).click()
  await expect(taken).toBeVisible()
  const settings = await page.context().newPage()
  // The wait is set up before the page loads, since the answer comes during loading.
  const record = settings.waitForResponse(/get-current-user/)
  await settings.goto('/#/settings')
  const { data } = await (await record).json()
  expect(data.quotationInfos.hk.productCode, 'left to the other device by a small window').toBe(2)
  await settings.close()

  // Pressing the message takes the quotes back to this device, after which the other one is asked
  // in its turn.
  await taken.click()
  await expect(taken).toBeHidden()
  await other.getByRole('button', { name: '當前設備使用串流報價' }).click()
  await question.getByRole('button', { name: '當前設備使用串流報價' }).click()
  await expect(question).toBeHidden()
  await expect(taken).toBeHidden()
  await other.close()
})

test('a notice that the user closes stays away', async ({ login, page }) => {
  await login.logIn()
  const notice = page.getByRole('button', { name: '歡迎使用模擬券商' })
  await notice.click()
  await page.getByRole('dialog').getByRole('button').click()
  // The closing button is the next sibling of the notice, not a part of it.
  await notice.locator('+ button').dblclick()
  await page.reload()
  // Another notice must be there first. On a page still loading a count of 0 would pass without
  // proving anything.
  await expect(page.getByText('交易時間與休市安排')).toBeVisible()
  await expect(notice).toHaveCount(0)
})

test('feedback goes out with a picture, whatever the name of its file', async ({ login, page, services }) => {
  await login.logIn()
  await page.getByRole('button', { name: '反映' }).click()
  const form = page.getByRole('dialog', { name: '意見反映' })
  await form.getByPlaceholder('請輸入您的問題或建議').fill('Charts in colour, please')
  const picture = await page.screenshot()
  for (const shown of [1, 2]) {
    await form
      .locator('input[type=file]')
      .setInputFiles({ name: '圖 #1? 100%.png', mimeType: 'image/png', buffer: picture })
    await expect(form.locator('.image img')).toHaveCount(shown)
  }
  // naturalWidth is 0 until a picture has been loaded and decoded. The value 1279 shows that the
  // picture itself came back and not just an empty frame.
  await expect
    .poll(() =>
      form
        .locator('.image img')
        .last()
        .evaluate((img: HTMLImageElement) => img.naturalWidth),
    )
    .toBe(1279)
  // A double click on the first button must remove one picture, not both: of the 2 added, the
  // feedback below still carries 1.
  await form.getByRole('button', { name: '移除' }).first().dblclick()
  await form.getByRole('button', { name: '提交' }).click()
  await expect(form).toBeHidden()
  expect(services.messages.get('the broker')).toBe(
    'feedback "Charts in colour, please", phone "", 1 pictures',
  )
})
