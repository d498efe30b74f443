import { getCurrentInstance, onScopeDispose } from 'vue'
import { onKeys } from '../core/input'

/** Hears the keys that are commands to the component, as long as it lives and nothing lies over it. */
export function useKeys(listener: (event: KeyboardEvent) => void) {
  const instance = getCurrentInstance()
  onScopeDispose(onKeys(listener, instance ? () => instance.proxy?.$el : undefined))
}
