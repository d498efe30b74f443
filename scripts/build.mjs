// Builds what `npm start` runs. A bundle is built again only when a source of it has changed.
import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs'
import path from 'node:path'
import { build } from 'vite'

const root = path.resolve(import.meta.dirname, '..')

/** A program for Node, with or without the packages that it imports. */
const program = (entry, { outDir, standalone = false, alias = {} }) => ({
  configFile: false,
  resolve: { alias },
  ssr: {
    noExternal: standalone || undefined,
    external: standalone ? ['electron', 'puppeteer-core'] : undefined,
  },
  build: { ssr: entry, outDir, target: 'node20', minify: false },
})

const bundles = {
  ui: { sources: ['src', 'index.html', 'vite.config.ts'], config: {} },
  practice: {
    sources: ['src', 'practice'],
    config: program('practice/main.ts', { outDir: 'dist/practice' }),
  },
}

export async function buildAll(names = Object.keys(bundles)) {
  for (const name of names) {
    const { sources, config } = bundles[name]
    const mark = path.join(root, '.cache', `built-${name}`)
    const state = fingerprint([...sources, 'package-lock.json', 'scripts/build.mjs'])
    if (existsSync(mark) && readFileSync(mark, 'utf8') === state && existsSync(path.join(root, 'dist', name)))
      continue
    await build({ root, logLevel: 'warn', ...config })
    mkdirSync(path.dirname(mark), { recursive: true })
    writeFileSync(mark, state)
  }
}

/** Names, sizes and times of all files below the sources. */
function fingerprint(sources) {
  const hash = createHash('md5')
  const visit = (file) => {
    const stat = statSync(file)
    if (stat.isDirectory()) for (const name of readdirSync(file).sort()) visit(path.join(file, name))
    else hash.update(`${file} ${stat.size} ${stat.mtimeMs}\n`)
  }
  for (const source of sources) visit(path.join(root, source))
  return hash.digest('hex')
}

if (process.argv[1] === import.meta.filename)
  await buildAll(process.argv.slice(2).length ? process.argv.slice(2) : undefined)
