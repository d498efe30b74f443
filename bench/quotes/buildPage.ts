import path from 'node:path'
import vue from '@vitejs/plugin-vue'
import { build } from 'vite'

/** Builds the page in a folder of bench/, and tells where it is. */
export async function buildPage(name: string): Promise<string> {
  const folder = path.resolve('.cache/bench', name)
  await build({
    root: path.resolve('bench', name),
    configFile: false,
    plugins: [vue()],
    logLevel: 'error',
    build: { outDir: folder, emptyOutDir: true, target: 'esnext' },
  })
  return folder
}
