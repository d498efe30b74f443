import { onActivated, onBeforeUnmount, onDeactivated, onMounted } from 'vue'

/** Starts something whenever the component comes on screen, and ends it when it goes, be it kept for later or not. */
export function whileShown(start: () => void, end: () => void) {
  let isShown = false
  const come = () => {
    if (!isShown) start()
    isShown = true
  }
  const go = () => {
    if (isShown) end()
    isShown = false
  }
  onMounted(come)
  onActivated(come)
  onDeactivated(go)
  onBeforeUnmount(go)
}
