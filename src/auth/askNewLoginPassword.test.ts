import { nextTick } from 'vue'
import { expect, it } from 'vitest'
import { askNewLoginPassword } from './askNewLoginPassword'

it('takes only a password that the server will take', async () => {
  const answer = askNewLoginPassword()
  await nextTick()
  const input = document.querySelector('input')!
  const confirm = document.querySelector<HTMLElement>('.el-button--primary')!
  const complaint = () => document.querySelector('.el-message-box__errormsg')!.textContent

  for (const [typed, complains] of [
    ['', '請輸入新密碼'],
    ['abcdefgh', '必須為8-24位，且同時包含數字和字母'],
    ['abcdef7', '必須為8-24位，且同時包含數字和字母'],
    [' Abcdef 7', '密碼不能以空格開頭或結尾'],
    [`a1${'x'.repeat(23)}`, '必須為8-24位，且同時包含數字和字母'],
  ]) {
    input.value = typed!
    input.dispatchEvent(new Event('input'))
    await nextTick()
    confirm.click()
    await nextTick()
    expect(complaint()).toBe(complains)
  }

  input.value = 'Abc def 7!'
  input.dispatchEvent(new Event('input'))
  await nextTick()
  confirm.click()
  expect(await answer).toBe('Abc def 7!')
})
