/** What a floating panel lets others do with it. */
export interface ModulePanel {
  show: boolean
  style: object
  /** The user is moving or sizing it. */
  operated: boolean
  /** Back to its first size and place. */
  reset(): void
}

export interface ModuleEntry {
  name: string
  key: string
  vm: ModulePanel
}

type Listener = (modules: ModuleEntry[]) => void

/** The floating panels on screen, in the order in which they came. */
export class ModuleRegistry {
  private readonly modules: ModuleEntry[] = []
  private readonly listeners = new Set<Listener>()

  set(key: string, name: string, vm: ModulePanel) {
    if (!key || this.get(key)) return
    this.modules.push({ name, key, vm })
    this.execListeners()
  }

  remove(key: string) {
    const index = this.modules.findIndex((entry) => entry.key === key)
    if (index < 0) return
    this.modules.splice(index, 1)
    this.execListeners()
  }

  get(key: string) {
    return this.modules.find((entry) => entry.key === key)
  }

  getAll() {
    return this.modules
  }

  /** Calls the listener after every change, until the function that comes back is called. */
  setListener(listener: Listener) {
    this.listeners.add(listener)
    return () => void this.listeners.delete(listener)
  }

  execListeners() {
    for (const listener of this.listeners) listener(this.modules)
  }

  reset() {
    for (const { vm } of this.modules) vm.reset()
  }

  /** Tells nobody. */
  clear() {
    this.modules.length = 0
  }
}

const registry = new ModuleRegistry()

export const getModuleRegistry = () => registry
