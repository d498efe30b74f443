import { createApp } from 'vue'
import AppRoot from './AppRoot.vue'

export async function start() {
  createApp(AppRoot).mount('#app')
}
