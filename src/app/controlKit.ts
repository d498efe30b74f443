import { provideGlobalConfig } from 'element-plus'
import en from 'element-plus/es/locale/lang/en'
import zhCn from 'element-plus/es/locale/lang/zh-cn'
import zhTw from 'element-plus/es/locale/lang/zh-tw'
import type { App } from 'vue'
import { $env } from '../core/environment/env'

/** Size, layers and language of all ready-made controls, message boxes included. */
export function setUpControlKit(app: App) {
  const locale = { '1': zhCn, '2': zhTw, '3': en }[$env.langType]
  provideGlobalConfig({ size: 'small', zIndex: 10_000, locale }, app, true)
}
