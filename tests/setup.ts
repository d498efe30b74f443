import { BroadcastChannel } from 'node:worker_threads'
import { vi } from 'vitest'
import settings from '../settings/practice.json'

// happy-dom has neither.
Object.assign(globalThis, { BroadcastChannel })
document.elementsFromPoint = () => []

const page = document.createElement('script')
page.id = 'build-settings'
page.type = 'application/json'
page.textContent = JSON.stringify(settings)
document.head.append(page)

// By default it gives up after a second, in which a busy machine may not even have loaded a module.
const { waitFor } = vi
vi.waitFor = (check, options = 60_000) => waitFor(check, options)

// By default an element writes out all that it holds, and what places menus asks for that again and again.
Element.prototype.toString = () => '[object Element]'
