import { onScopeDispose, shallowRef, watch, type Ref } from 'vue'

/** How large an element is inside, in pixels, at any time. */
export function useSize(element: Readonly<Ref<Element | null>>) {
  const size = shallowRef({ width: 0, height: 0 })
  const observer = new ResizeObserver(([entry]) => {
    const { target } = entry!
    size.value = { width: target.clientWidth, height: target.clientHeight }
  })
  watch(element, (element) => {
    observer.disconnect()
    if (element) observer.observe(element)
  })
  onScopeDispose(() => observer.disconnect())
  return size
}
