import { onErrorCaptured } from 'vue'

/** A component that fails in one of these is not there. By name while developing, by number in a build. */
const FATAL = /^(setup function|render function|async component loader)$|#runtime-(0|1|13)$/

/** For a guard: something below it has not come up, or could not be loaded. What is above hears nothing of it. */
export function onFatalError(act: () => void) {
  onErrorCaptured((error, _component, where) => {
    if (!FATAL.test(where)) return
    console.error('---------->fatal', error)
    act()
    return false
  })
}
