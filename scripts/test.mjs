// `npm test`: everything, from a fresh clone to real windows.
import { installPackages, installTestTools } from './setup.mjs'

installPackages()
installTestTools()

const { run } = await import('./run.mjs')
const { buildAll } = await import('./build.mjs')

// Takes a minute, but hardly any work.
const soaking = run('vitest', ['run', '--project', 'soak'])
const checked = await run('node', ['scripts/check.mjs'])
await buildAll()
const travelled = await run('playwright', ['test'])
process.exitCode = checked && travelled && (await soaking) ? 0 : 1
