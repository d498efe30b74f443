/*
 * Moves 1000.5 to another account with the answer lost, then exchanges 2000, and follows the
 * transferable amount to see that each was booked once. Both are confirmed by a double click. At
 * the end an order placed from elsewhere must change the amount in the dialog while it is open.
 */
import { expect, test, typeTradePassword } from '../client'

test('cash is transferred once though its answer is lost, and exchanged once at the figures shown', async ({
  login,
  page,
  services,
}) => {
  await login.logIn()
  await expect(page).toHaveURL(/optionalStock$/)
  await page.goto('/#/personal')
  // Looked up anew at each use, so it means the last dialog visible at that moment.
  const dialog = page.getByRole('dialog').filter({ visible: true }).last()
  const open = (name: string) => page.getByRole('button', { name }).click()
  const transferable = dialog.getByRole('button', { name: /^[\d.]+港幣$/ })
  const submit = dialog.getByRole('button', { name: '確認提交' })

  const path = '/lumo-desk/api/cash-transfer/apply'
  const faults = `http://localhost:${services.port}/practice/faults`
  await page.request.post(faults, { data: { path, kind: 'lose' } })
  await open('資金調撥')
  // parseFloat stops at the currency name after the digits.
  const before = parseFloat((await transferable.textContent())!)
  await dialog.getByRole('combobox', { name: '存入賬戶' }).press('Enter')
  await page.getByRole('option', { name: '孖展賬戶' }).click()
  await dialog.getByPlaceholder('請輸入轉賬金額').fill('1000.5')
  await submit.dblclick()
  await typeTradePassword(page)
  await expect(page.getByText('結果未知，請先查看資金記錄')).toBeVisible()
  await page.request.put(faults, { data: { faults: [] } })

  await open('貨幣兌換')
  // Booked twice, the transfer would leave before - 2001.
  await expect(transferable).toHaveText(`${(before - 1000.5).toFixed(2)}港幣`)
  // Typed without choosing a field, so the amount must have the focus when the dialog opens.
  await page.keyboard.type('2000')
  await page.keyboard.press('Enter')
  await expect(dialog).toContainText('確認兌換')
  // The 1000.5 transferred and the 2000 now being exchanged.
  await expect(dialog).toContainText(`${(before - 3000.5).toFixed(2)}港幣`)
  await dialog.getByRole('button', { name: '確定' }).dblclick()
  await expect(page.getByText('兌換成功')).toBeVisible()
  await open('貨幣兌換')
  await expect(transferable).toHaveText(`${(before - 3000.5).toFixed(2)}港幣`)
  // An order on his phone meanwhile.
  const order = { account: '800001', symbol: '00700', entrustQty: 300, entrustPrice: 51 }
  await page.request.post(`http://localhost:${services.port}/practice/orders`, { data: order })
  // Only that the figure moves is checked, not by how much; the dialog is not reopened in between.
  await expect(transferable).not.toHaveText(`${(before - 3000.5).toFixed(2)}港幣`)
  await dialog.getByRole('combobox').first().press('Escape')
  await expect(dialog).toBeHidden()
})
