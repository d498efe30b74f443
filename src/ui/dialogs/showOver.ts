import { ElConfigProvider } from 'element-plus'
import { createVNode, render, type Component } from 'vue'

/** Shows a component over any screen, until the function that comes back is called. */
export function showOver(component: Component, props: Record<string, unknown>): () => void {
  const host = document.createElement('div')
  // Outside the tree of the screens, the kit's size, language and layers come from its own provider.
  const inKit = createVNode(ElConfigProvider, null, () => createVNode(component, props))
  render(inKit, host)
  return () => render(null, host)
}
