import { useEventListener } from '@vueuse/core'
import { onScopeDispose, ref } from 'vue'
import { $env } from '../../core/environment/env'
import { openPageWindow } from '../../core/windows/openCentredWindow'
import { openEdgeWindow } from '../../core/windows/openEdgeWindow'

const WINDOW = 'toolBoxWindow'
const ROUTE = '#/toolBox'
const WIDTH = 320
const HEIGHT = 261

/** The small window from which the user takes panels. `choose` hears the name of each. */
export function useToolBox(choose: (key: string) => void) {
  const isOpen = ref(false)

  async function show() {
    if ($env.isWeb) return openPageWindow(ROUTE, WIDTH, HEIGHT, WINDOW)
    const size = { width: WIDTH, height: HEIGHT, minWidth: WIDTH, minHeight: HEIGHT }
    await openEdgeWindow(WINDOW, ROUTE, size)
  }

  function open() {
    if (!isOpen.value) void show()
    isOpen.value = true
  }
  function toggle() {
    if (!isOpen.value) return open()
    isOpen.value = false
    window.callShellBridge?.windowIpc(null, { windowName: WINDOW, ipcName: 'closeWindow' })
  }

  const take = (params: unknown) => {
    const { moduleKey } = (params ?? {}) as { moduleKey?: unknown }
    if (typeof moduleKey === 'string') choose(moduleKey)
  }
  if (window.shellHost) {
    onScopeDispose(window.shellHost.onMessage('toolBoxSelectModule', ({ params }) => take(params)))
    onScopeDispose(window.shellHost.onMessage('closeToolBox', () => (isOpen.value = false)))
  } else {
    useEventListener(
      'message',
      ({ origin, data }: MessageEvent<{ action?: string; params?: unknown } | null>) => {
        if (origin !== location.origin) return
        if (data?.action === 'toolBoxSelectModule') take(data.params)
        if (data?.action === 'closeToolBox') isOpen.value = false
      },
    )
  }

  return { isOpen, open, toggle }
}
