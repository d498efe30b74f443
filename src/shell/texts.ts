import { settingsStore } from './settings'
import { shareObject } from './shareObject'

/** The shell's own texts, in the language that its windows have now. */
export function shellTexts() {
  const column = Number(settingsStore.get('langType') ?? shareObject.sysLangType) - 1
  const pick = (...languages: [zhCHS: string, zhCHT: string, en: string]) => languages[column] ?? languages[0]
  return {
    crashed: pick('系统崩溃了', '系統崩潰了', 'The system crashed'),
    reload: pick('重新加载', '重新加載', 'Reload'),
    exit: pick('退出应用', '退出應用', 'Exit'),
    show: pick('显示', '顯示', 'Show'),
  }
}
