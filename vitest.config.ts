import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vitest/config'

export default defineConfig({
  plugins: [vue()],
  test: {
    environment: 'happy-dom',
    environmentOptions: { happyDOM: { url: 'http://pc-valtish.localhost:8400/' } },
    setupFiles: 'tests/setup.ts',
    include: ['{src,desktop,practice,scripts}/**/*.test.ts'],
  },
})
