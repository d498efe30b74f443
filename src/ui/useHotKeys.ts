import { getCurrentInstance } from 'vue'
import { answerHotKeys, type HotKeys } from '../core/hotKeys/answerHotKeys'
import { whileShown } from './whileShown'

/**
 * Answers hot keys while the component, or a `place` in it, is on screen and nothing lies over it. Of several that
 * could, the one that came last does, or the one that the user touched last: returns what to call then.
 */
export function useHotKeys(hotKeys: HotKeys, place?: () => Node | null | undefined) {
  const { proxy } = getCurrentInstance()!
  let end = () => {}
  const come = () => (end = answerHotKeys(hotKeys, place ?? (() => proxy?.$el)))
  whileShown(come, () => end())
  return () => {
    end()
    come()
  }
}
