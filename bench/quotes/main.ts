/*
 * Stores a login, then mounts the table of quotes.
 */
import { createApp } from 'vue'
import QuoteTable from './QuoteTable.vue'
import { logIn } from './logIn'

logIn()
createApp(QuoteTable).mount('#app')
