import { getCurrentInstance } from 'vue'
import { answerHotKeys, giveHotKeys, type HotKeys } from '../core/input'
import { whileShown } from './whileShown'

/**
 * Answers hot keys while the component, or a `place` in it, is on screen and nothing lies over it. Of several that
 * could, the one that the user touched last does: returns what to call then.
 */
export function useHotKeys(hotKeys: HotKeys, place?: () => Node | null | undefined) {
  const { proxy } = getCurrentInstance()!
  const where = place ?? (() => proxy?.$el as Node | undefined)
  let end = () => {}
  whileShown(
    () => (end = answerHotKeys(hotKeys, where)),
    () => end(),
  )
  return () => {
    const touched = where()
    if (touched) giveHotKeys(touched)
  }
}
