import { execFile } from 'node:child_process'
import { existsSync, mkdirSync, readFileSync, statSync, writeFileSync } from 'node:fs'
import path from 'node:path'
import { promisify } from 'node:util'

const root = path.resolve(import.meta.dirname, '..')
const folder = path.join(root, 'node_modules/electron')
const failure = path.join(root, '.cache/electron-not-fetched')
const WEEK = 7 * 24 * 3600 * 1000

/** Electron's program, or nothing where it can't be had. It is fetched once; after a failure, again in a week. */
export async function findElectron() {
  const installed = findProgram()
  if (installed || hasJustFailed()) return installed

  const { version } = JSON.parse(readFileSync(path.join(folder, 'package.json'), 'utf8'))
  console.log(`Fetching Electron ${version} …`)
  await promisify(execFile)(process.execPath, [path.join(folder, 'install.js')]).catch(() => {})
  const fetched = findProgram()
  if (!fetched) {
    mkdirSync(path.dirname(failure), { recursive: true })
    writeFileSync(failure, '')
  }
  return fetched
}

function findProgram() {
  const name = path.join(folder, 'path.txt')
  if (!existsSync(name)) return undefined
  const program = path.join(folder, 'dist', readFileSync(name, 'utf8'))
  return existsSync(program) ? program : undefined
}

const hasJustFailed = () => existsSync(failure) && Date.now() - statSync(failure).mtimeMs < WEEK
