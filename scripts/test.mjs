// `npm test`: everything, from a fresh clone to real windows. `npm test order chart`: what concerns these areas alone.
import { installPackages, installTestTools } from './setup.mjs'

installPackages()
installTestTools()

const { run } = await import('./run.mjs')
const { buildAll } = await import('./build.mjs')

const folders = process.argv.slice(2).map((area) => `/${area}/`)
const steps = folders.length
  ? [run('vitest', ['run', '--project', '!soak', ...folders])]
  : // The first takes a minute, but hardly any work.
    [run('vitest', ['run', '--project', 'soak']), run('node', ['scripts/check.mjs'])]
await steps.at(-1)
await buildAll()
steps.push(run('playwright', ['test', '--pass-with-no-tests', ...folders]))
process.exitCode = (await Promise.all(steps)).every((ok) => ok) ? 0 : 1
