import type { LangType } from '../../core/environment/env'
import { $settingsStore } from '../../core/settings/settings'
import { makeI18n } from '../../core/texts/texts'
import { mayLeaveAccount } from './leaveAccount'

interface Language {
  /** In the language itself, and a sign where there is no room for that. */
  name: string
  sign: string
  /** By which the broker offers it to those who are logged in; without one it is always there. */
  functionSwitch?: string
}

export const languages: Record<LangType, Language> = {
  '1': { name: '简体中文', sign: '简', functionSwitch: 'setting_lang_simple' },
  '2': { name: '繁體中文', sign: '繁' },
  '3': { name: 'English', sign: 'En', functionSwitch: 'setting_lang_en' },
}

const t = makeI18n({
  restart: [
    '多语言设置后，需重启后生效',
    '多語言設置後，需重啟後生效',
    'Restart is needed after multi-language settings',
  ],
  tips: ['提示', '提示', 'Tips'],
  confirm: ['立即重启', '確定', 'OK'],
  cancel: ['取消', '取消', 'Cancel'],
})

/** Asks first: all texts are made when a page loads, so this one loads again. */
export async function changeLanguage(type: LangType) {
  const { $confirm } = await import('../dialogs/messageBox')
  try {
    await $confirm(t.restart, t.tips, {
      type: 'warning',
      confirmButtonText: t.confirm,
      cancelButtonText: t.cancel,
    })
  } catch {
    return // declined
  }
  if (!(await mayLeaveAccount())) return
  $settingsStore.put('langType', type)
  location.reload()
}
