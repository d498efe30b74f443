import { fileURLToPath } from 'node:url'
import { availableParallelism } from 'node:os'
import vue from '@vitejs/plugin-vue'
import { defineConfig, type TestProjectInlineConfiguration } from 'vitest/config'

const inPage: TestProjectInlineConfiguration['test'] = {
  environment: 'happy-dom',
  environmentOptions: { happyDOM: { url: 'http://pc-valtish.localhost:8400/' } },
  setupFiles: 'tests/setup.ts',
}
const axiosForPages = fileURLToPath(new URL('node_modules/axios/dist/esm/axios.js', import.meta.url))
const httpTest = 'src/net/http/httpClient.test.ts'

export default defineConfig({
  plugins: [vue()],
  test: {
    testTimeout: 120_000, // the machine may be busy
    // With a single worker all files of "client" would share one context, and the mocks of one would reach the next.
    maxWorkers: Math.max(2, availableParallelism() - 1),
    projects: [
      {
        extends: true,
        resolve: { alias: [{ find: /^axios$/, replacement: axiosForPages }] },
        // A context for each file costs a third of a process for each.
        test: {
          ...inPage,
          name: 'client',
          pool: 'vmThreads',
          include: ['src/**/*.test.ts'],
          exclude: [httpTest],
        },
      },
      // Speaks to a real server, for which axios needs Node.
      { extends: true, test: { ...inPage, name: 'http', include: [httpTest] } },
      {
        extends: true,
        test: { ...inPage, name: 'soak', include: ['tests/soak/*.soak.ts'], testTimeout: 180_000 },
      },
      {
        extends: true,
        test: { name: 'node', pool: 'threads', include: ['{desktop,practice,scripts}/**/*.test.ts'] },
      },
    ],
  },
})
