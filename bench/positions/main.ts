/*
 * Mounts the positions and orders alone, with a store and a router of one empty route; the login
 * is stored before anything mounts.
 */
import { createPinia } from 'pinia'
import { createApp } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import '../../src/core/theme/theme.css'
import { logIn } from '../quotes/logIn'
import PositionsAndOrders from './PositionsAndOrders.vue'

logIn()
const router = createRouter({ history: createMemoryHistory(), routes: [{ path: '/', component: {} }] })
createApp(PositionsAndOrders).use(createPinia()).use(router).mount('#app')
