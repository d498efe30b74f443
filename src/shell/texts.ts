import { settingsStore } from './settings'

const column = Number(settingsStore.get('langType') ?? 1) - 1

const pick = (...languages: [zhCHS: string, zhCHT: string, en: string]) => languages[column] ?? languages[0]

/** The shell's own texts, in the language of its start. */
export const texts = {
  crashed: pick('系统崩溃了', '系統崩潰了', 'The system crashed'),
  reload: pick('重新加载', '重新加載', 'Reload'),
  exit: pick('退出应用', '退出應用', 'Exit'),
  show: pick('显示', '顯示', 'Show'),
}
