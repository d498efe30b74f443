import { createApp } from 'vue'
import { $bus } from '../../src/core/bus'
import QuoteTable from './QuoteTable.vue'

Object.assign($bus, { token: 'bench', uuid: '1', userQuotaInfo: 'bench', hkQuoteLevel: 3 })
createApp(QuoteTable).mount('#app')
