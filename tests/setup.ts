import { BroadcastChannel } from 'node:worker_threads'
import settings from '../settings/practice.json'

// happy-dom has neither.
Object.assign(globalThis, { BroadcastChannel })
document.elementsFromPoint = () => []

const page = document.createElement('script')
page.id = 'build-settings'
page.type = 'application/json'
page.textContent = JSON.stringify(settings)
document.head.append(page)
