import type { Locator, Page } from '@playwright/test'

/** The user that everything is ready for. */
export const STANDARD_USER = { account: '800001', password: 'practice1' }

type Way = 'sms' | 'phone' | 'account'
const names: Record<Way, RegExp> = {
  sms: /验证码登录|驗證碼登錄|SMS login/,
  phone: /^(密码登录|密碼登錄|PWD login)$/,
  account: /证券账号登录|證券賬戶登錄|Securities ID/,
}

/** Where the login window keeps its controls. */
export class LoginWindow {
  private readonly form: Locator
  readonly account: Locator
  readonly phone: Locator
  readonly code: Locator
  readonly password: Locator
  readonly forgotten: Locator
  readonly submit: Locator
  readonly error: Locator
  readonly dialog: Locator

  constructor(private readonly page: Page) {
    this.form = page.getByRole('tabpanel').filter({ visible: true })
    this.account = this.form.getByPlaceholder(/证券账号|證券賬號|account no/)
    this.phone = this.form.getByPlaceholder(/手机号|手機號|phone number/)
    this.code = this.form.getByPlaceholder(/验证码|驗證碼|Verification code/)
    this.password = this.form.locator('input[type=password]')
    this.forgotten = this.form.getByRole('button', { name: /忘记密码|忘記密碼|Forgot/ })
    this.submit = this.form.getByRole('button', { name: /^(登录|登入|Login)$/ })
    this.error = this.form.locator('.error')
    /** What lies over the window and waits for an answer. */
    this.dialog = page.getByRole('dialog').filter({ visible: true }).last()
  }

  turnTo(way: Way) {
    return this.page.getByRole('tab', { name: names[way] }).click()
  }

  async logIn({ account, password } = STANDARD_USER) {
    await this.turnTo('account')
    await this.account.fill(account)
    await this.password.fill(password)
    await this.submit.click()
  }

  async logInByPhone(phone: string, password = STANDARD_USER.password) {
    await this.turnTo('phone')
    await this.phone.fill(phone)
    await this.password.fill(password)
    await this.submit.click()
  }

  /** Asks for a code by SMS, and reads the picture that comes before it. */
  async askForCode(phone?: string) {
    await this.turnTo('sms')
    if (phone) await this.phone.fill(phone)
    await this.form.getByRole('button', { name: /获取验证码|獲取驗證碼|Send code/ }).click()
    await this.answer(await this.readPicture())
  }

  /** Into the field that has the focus. */
  async paste(text: string) {
    await this.page.keyboard.insertText(text)
  }

  async answer(text: string) {
    const field = this.dialog.getByRole('textbox')
    await field.fill(text)
    await field.press('Enter')
  }

  async readPicture(): Promise<string> {
    const picture = this.dialog.locator('img')
    // Draws a new one, which counts from now on.
    const drawing = await picture.evaluate(async (img: HTMLImageElement) => (await fetch(img.src)).text())
    return [...drawing.matchAll(/>(\w)<\/text>/g)].map(([, letter]) => letter).join('')
  }
}
