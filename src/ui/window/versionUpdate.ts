import { $env } from '../../core/environment/env'
import { openExternal } from '../../core/windows/openExternal'
import { $settingsStore } from '../../core/settings/settings'
import { makeI18n } from '../../core/texts/texts'
import { untilAnswered } from '../../net/http/again'
import { configApi } from '../../net/calls/configApi'
import { failureText } from '../../net/http/httpClient'
import { $confirm } from '../dialogs/messageBox'
import { $message } from '../dialogs/toast'

type AppUpdate = Awaited<ReturnType<typeof configApi.checkAppUpdate>>

const REQUIRED = 1
const OFFERED = 2

const i18n = makeI18n({
  title: ['发现新版本', '發現新版本', 'Version Update Available'],
  later: ['下次再说', '下次再說', 'Next Time'],
  update: ['立即更新', '立即更新', 'Update now'],
  isLatest: [
    (version: string) => `当前版本${version}，已是最新版本`,
    (version: string) => `當前版本${version}，已是最新版本`,
    (version: string) => `The current version ${version} is already the latest version`,
  ],
})

/** Tells the user of a newer version of the application, as often as the server allows. */
export async function checkVersion(ask = configApi.checkAppUpdate) {
  if ($env.isWeb) return
  const found = await untilAnswered(() => ask({ channel: 'pcDefaultChannel' }))
  if (!found.update) return
  if (found.updateMode === REQUIRED || (found.updateMode === OFFERED && countNotice(found))) showNotice(found)
}

/** Answers in any case: with the newer version, or that there is none. */
export async function forceCheckVersion(ask = configApi.checkAppUpdate) {
  try {
    const found = await ask({ channel: 'pcDefaultChannel' })
    if (found.update) showNotice(found)
    else $message(i18n.isLatest($env.version))
  } catch (error) {
    $message(failureText(error))
  }
}

/** Whether one more notice is due; if so it counts. The count begins anew with each version that the user runs. */
function countNotice({ times, seconds }: AppUpdate): boolean {
  const last = $settingsStore.get('Version_Dialog_Last_seconds')
  const isCounted = $settingsStore.get('Version_Dialog_Last_Vertion') === $env.version
  const shown = isCounted ? $settingsStore.get('Version_Dialog_Times') : 0
  if (last + seconds * 1000 > Date.now() || shown >= times) return false

  $settingsStore.put('Version_Dialog_Last_Vertion', $env.version)
  $settingsStore.put('Version_Dialog_Times', shown + 1)
  $settingsStore.put('Version_Dialog_Last_seconds', Date.now())
  return true
}

async function showNotice({ versionNo, content, filePath, updateMode }: AppUpdate) {
  try {
    await $confirm(content, `${i18n.title} ${versionNo}`, {
      customClass: 'el-message-box-ex msg-left',
      confirmButtonText: i18n.update,
      cancelButtonText: i18n.later,
      showCancelButton: updateMode !== REQUIRED,
      closeOnPressEscape: true,
    })
    openExternal(filePath)
  } catch {
    // later
  }
}
