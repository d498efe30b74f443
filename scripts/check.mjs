// Everything that can be known without opening a window: layout, types, lint, unit tests.
import { run } from './run.mjs'
import { installPackages } from './setup.mjs'

installPackages()

const only = process.argv.slice(2)
const steps = {
  format: [
    'prettier',
    '--check',
    '--log-level',
    'warn',
    '--cache',
    '--cache-location',
    '.cache/prettier',
    '.',
  ],
  types: ['vue-tsc', '--build'],
  lint: ['eslint', '--cache', '--cache-location', '.cache/eslint', '--max-warnings', '0', '.'],
  unit: ['vitest', 'run', '--project', '!soak'],
}

const chosen = Object.entries(steps).filter(([name]) => !only.length || only.includes(name))
const results = await Promise.all(chosen.map(([, [tool, ...args]]) => run(tool, args)))
process.exitCode = results.every((ok) => ok) ? 0 : 1
