import { createPinia } from 'pinia'
import { createApp } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import '../../src/core/theme/theme.css'
import { $bus } from '../../src/core/bus'
import PositionsAndOrders from './PositionsAndOrders.vue'

Object.assign($bus, { token: 'bench', uuid: '1', userQuotaInfo: 'bench', hkQuoteLevel: 3 })
const router = createRouter({ history: createMemoryHistory(), routes: [{ path: '/', component: {} }] })
createApp(PositionsAndOrders).use(createPinia()).use(router).mount('#app')
