import { expect, it, vi } from 'vitest'
import { ModuleRegistry } from './moduleRegistry'

const aPanel = () => ({ show: true, style: {}, operated: false, reset: vi.fn() })

it('tells listeners of every change, and only of changes', () => {
  const registry = new ModuleRegistry()
  const [first, second] = [aPanel(), aPanel()]
  registry.set('ticket', 'Order', first)

  const seen: string[][] = []
  const stop = registry.setListener((modules) => seen.push(modules.map(({ key }) => key)))
  registry.set('ticket', 'Another', second)
  registry.set('', 'Nameless', second)
  registry.remove('unknown')
  registry.set('book', 'Order book', second)
  registry.remove('ticket')
  registry.clear()
  registry.set('ticket', 'Order', first)
  stop()
  registry.remove('ticket')
  expect(seen).toEqual([['ticket', 'book'], ['book'], ['ticket']])
})
