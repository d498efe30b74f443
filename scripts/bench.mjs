// `npm run bench`: measures what users feel. Every file in bench/ is a case; `npm run bench quotes` runs one.
import { readdirSync } from 'node:fs'
import path from 'node:path'
import { buildAll } from './build.mjs'
import { findBrowser } from './findBrowser.mjs'
import { installPackages, installTestTools } from './setup.mjs'

installPackages()
if (!findBrowser()) installTestTools()

const { default: puppeteer } = await import('puppeteer-core')
const { runnerImport } = await import('vite')

const folder = path.resolve(import.meta.dirname, '../bench')
const all = readdirSync(folder, { withFileTypes: true })
  .filter((entry) => entry.isFile())
  .map(({ name }) => path.parse(name).name)
const openBrowser = () => puppeteer.launch({ executablePath: findBrowser(), args: ['--no-sandbox'] })
const asked = process.argv.slice(2)

await buildAll(['ui'])
for (const name of asked.length ? asked : all) {
  const { module } = await runnerImport(path.join(folder, `${name}.ts`), { configFile: false })
  console.log(`\n${module.title}`)
  for (const { what, value, most } of await module.measure({ openBrowser })) {
    const isGood = most === undefined || value <= most
    if (!isGood) process.exitCode = 1
    const limit = most === undefined ? '' : `  (at most ${most})${isGood ? '' : '  TOO MUCH'}`
    console.log(`  ${value.toFixed(1).padStart(8)}  ${what}${limit}`)
  }
}
