import { BroadcastChannel } from 'node:worker_threads'
import settings from '../settings/practice.json'

Object.assign(globalThis, { BroadcastChannel }) // happy-dom has none

const page = document.createElement('script')
page.id = 'build-settings'
page.type = 'application/json'
page.textContent = JSON.stringify(settings)
document.head.append(page)
