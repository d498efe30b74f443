import { useEventListener } from '@vueuse/core'
import { ref } from 'vue'
import type { WindowName } from '../../core/platform/shellApi'
import { debounce } from '../../core/timing'

/** Whether a window that has no frame of the system's is maximised. By default the main window. */
export function useMaximized(windowName?: WindowName) {
  const isMaximized = ref(false)

  function read() {
    window.callShellBridge?.getWindowMaximized((err, maximized) => {
      if (!err) isMaximized.value = !!maximized
    }, windowName)
  }
  read()
  useEventListener('resize', debounce(read, 1000))
  return isMaximized
}
