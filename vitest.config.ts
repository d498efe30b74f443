import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vitest/config'

export default defineConfig({
  plugins: [vue()],
  test: {
    projects: [
      {
        extends: true,
        test: {
          name: 'client',
          environment: 'happy-dom',
          environmentOptions: { happyDOM: { url: 'http://pc-valtish.localhost:8400/' } },
          setupFiles: 'tests/setup.ts',
          include: ['src/**/*.test.ts'],
        },
      },
      {
        extends: true,
        test: { name: 'node', environment: 'node', include: ['{desktop,practice,scripts}/**/*.test.ts'] },
      },
    ],
  },
})
