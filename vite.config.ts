import vue from '@vitejs/plugin-vue'
import elementPlus from 'unplugin-element-plus/vite'
import { defineConfig } from 'vite'

/** The pages of all windows. The desktop build loads them from files, hence the relative addresses. */
export default defineConfig({
  base: './',
  plugins: [vue(), elementPlus({})],
  build: { outDir: 'dist/ui', target: 'esnext', chunkSizeWarningLimit: 1500 },
})
