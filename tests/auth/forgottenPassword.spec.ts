/*
 * Gets users who forgot their login password back in, once by phone and once by a securities
 * account's mailbox. Both journeys read what the practice services sent from the messages map,
 * which keeps just the last message for each receiver. They end with a login under the new
 * password, which shows that the reset took effect.
 */
import { codeIn, expect, test } from '../client'

test('a code by SMS gives a new login password, also one from before the page came anew', async ({
  login,
  page,
  services,
}) => {
  const open = async () => {
    await login.turnTo('phone')
    await login.phone.fill('60000014')
    await login.forgotten.click()
  }
  await open()
  await login.answer(await login.readPicture())
  await expect(login.dialog).toContainText(/\d+S/)
  await page.reload()
  // The request fails once, after the reload, so no second code goes out. The map still holds the
  // code from before the reload, and the dialog has to accept it.
  await page.route(/new-check-phone/, (route) => route.abort(), { times: 1 })
  await open()
  await expect(page.getByText('網絡開小差了')).toBeVisible()
  await login.answer(codeIn(services.messages.get('+852 60000014')))

  await expect(login.dialog).toContainText('請設置登錄密碼')
  // A refused password leaves the same step open, so the next answer goes into the same field.
  await login.answer('onlyletters')
  await expect(login.dialog).toContainText('必須為8-24位')
  await login.answer('practice2')
  await expect(page.getByText('密碼重置成功')).toBeVisible()
  await login.logInByPhone('60000014', 'practice2')
  await expect(page).toHaveURL(/optionalStock$/)
})

test('the owner of a securities account gets a new password by e-mail', async ({ login, page, services }) => {
  const mailbox = 'client800015@practice.example'
  await login.turnTo('account')
  await login.account.fill('800015')
  await login.forgotten.click()
  await expect(login.dialog).toContainText(/\d+S/)
  await login.dialog.getByRole('button', { name: '郵箱驗證' }).click()
  await expect(login.dialog).toContainText('cli*********@practice.example')
  await login.answer(codeIn(services.messages.get(mailbox)))
  await expect(login.dialog).toContainText('身份驗證成功')
  await login.dialog.getByRole('button', { name: '確定' }).click()

  // This message has replaced the one with the code under the same key, so it can be read only
  // after the identity check has succeeded.
  const password = services.messages.get(mailbox)!.match(/new\d+/)![0]
  await login.logIn({ account: '800015', password })
  await expect(page).toHaveURL(/optionalStock$/)
})
