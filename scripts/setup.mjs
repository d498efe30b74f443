// Puts on the machine what the project needs. Node alone runs this file: nothing is installed yet.
import { execFileSync, spawnSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import path from 'node:path'

const root = path.resolve(import.meta.dirname, '..')
const windows = process.platform === 'win32'

/** Installs the packages where they are missing or the lock file has changed. */
export function installPackages() {
  if (Number(process.versions.node.split('.')[0]) < 20)
    stop(`Node 20 or newer is needed; this is ${process.version}.`)

  const mark = path.join(root, 'node_modules', '.installed')
  const lock = createHash('md5')
    .update(readFileSync(path.join(root, 'package-lock.json')))
    .digest('hex')
  if (existsSync(mark) && readFileSync(mark, 'utf8') === lock) return

  console.log('Installing packages …')
  const { status } = spawnSync('npm', ['ci', '--loglevel=error'], {
    cwd: root,
    stdio: 'inherit',
    shell: windows,
  })
  if (status !== 0) stop('The packages could not be installed (see above).')
  mkdirSync(path.dirname(mark), { recursive: true })
  writeFileSync(mark, lock)
}

/** The tests open real windows: they need a browser and, without a screen, a virtual one. */
export function installTestTools() {
  const missing = { chromium: 'chromium', Xvfb: 'xvfb' }
  for (const program of Object.keys(missing)) if (isInstalled(program)) delete missing[program]
  const packages = Object.values(missing)
  if (!packages.length || process.platform !== 'linux') return

  if (process.getuid() !== 0) stop(`Please install ${packages.join(' and ')}: the tests open real windows.`)
  console.log(`Installing ${packages.join(' and ')} …`)
  const apt = (...args) =>
    execFileSync('apt-get', ['-qq', ...args], {
      env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
      stdio: ['ignore', 'ignore', 'inherit'],
    })
  apt('update')
  apt('install', '-y', '--no-install-recommends', ...packages, 'fonts-noto-cjk')
}

export function isInstalled(program) {
  return spawnSync(windows ? 'where' : 'which', [program], { stdio: 'ignore' }).status === 0
}

export function stop(message) {
  console.error(message)
  process.exit(1)
}
