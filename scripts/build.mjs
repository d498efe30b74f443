// Builds what `npm start` runs. A bundle is built again only when a source of it has changed.
import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs'
import path from 'node:path'

const root = path.resolve(import.meta.dirname, '..')

/** A program for Node; the packages that it imports stay outside unless it must stand alone. */
const program = (entry, outDir, { standalone = false, alias, output } = {}) => ({
  configFile: false,
  publicDir: false,
  resolve: { alias },
  ssr: standalone ? { noExternal: true, external: ['electron'] } : undefined,
  build: { ssr: entry, outDir, target: 'node20', minify: false, rolldownOptions: { output } },
})

/** A script that runs in a page before the page's own: one file without imports. */
const preload = (name, outDir, { format, alias }) => ({
  configFile: false,
  publicDir: false,
  resolve: { alias },
  build: {
    outDir,
    emptyOutDir: false,
    target: 'esnext',
    minify: false,
    rolldownOptions: {
      input: `src/shell/${name}.ts`,
      external: alias ? [] : ['electron'],
      output: { format, entryFileNames: '[name].cjs' },
    },
  },
})

const inElectron = { format: 'cjs' }
/** The same shell over an installed browser. */
const inBrowser = { electron: path.join(root, 'desktop/electron.ts') }
const inPage = { format: 'iife', alias: { electron: path.join(root, 'desktop/pageElectron.ts') } }

/** In each, the first build empties the folder. */
const bundles = {
  // What only developers use, such as the gallery, is not in a build of Vite's own mode "production".
  ui: { sources: ['src', 'public', 'index.html', 'vite.config.ts'], builds: [{ mode: 'development' }] },
  practice: { sources: ['src', 'practice'], builds: [program('practice/server.ts', 'dist/practice')] },
  shell: {
    sources: ['src/core', 'src/shell'],
    builds: [
      program('src/shell/main.ts', 'dist/shell', {
        standalone: true,
        output: { format: 'cjs', entryFileNames: '[name].cjs' },
      }),
      preload('preload', 'dist/shell', inElectron),
      preload('brokerPagePreload', 'dist/shell', inElectron),
    ],
  },
  desktop: {
    sources: ['src/core', 'src/shell', 'desktop'],
    builds: [
      program('src/shell/main.ts', 'dist/desktop', { standalone: true, alias: inBrowser }),
      preload('preload', 'dist/desktop', inPage),
      preload('brokerPagePreload', 'dist/desktop', inPage),
    ],
  },
}

export async function buildAll(names = Object.keys(bundles)) {
  for (const name of names) {
    const { sources, builds } = bundles[name]
    const mark = path.join(root, '.cache', `built-${name}`)
    const state = fingerprint([...sources, 'package-lock.json', 'scripts/build.mjs'])
    if (existsSync(mark) && readFileSync(mark, 'utf8') === state && existsSync(path.join(root, 'dist', name)))
      continue
    const { build } = await import('vite') // slow to load, and mostly there is nothing to build
    for (const config of builds) await build({ root, logLevel: 'warn', ...config })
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
