/** New issues in Hong Kong: what can be subscribed to, what the user has applied for, and how the last ones did. */
export { default } from './IpoPage.vue'
