import vue from '@vitejs/plugin-vue'
import elementPlus from 'unplugin-element-plus/vite'
import { defineConfig } from 'vite'

/** What every window begins with, in one file. `npm run bench start` holds how much that may be. */
const start = { name: 'start', tags: ['$initial' as const], priority: 1 }
/** What so many screens share that few windows do without. */
const common = { name: 'common', minShareCount: 20 }

/** The pages of all windows. The desktop build loads them from files, hence the relative addresses. */
export default defineConfig({
  base: './',
  plugins: [vue(), elementPlus({})],
  build: {
    outDir: 'dist/ui',
    target: 'esnext',
    chunkSizeWarningLimit: 1500,
    rolldownOptions: { output: { codeSplitting: { groups: [start, common] } } },
  },
})
