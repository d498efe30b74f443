export { default as OptionalStock } from './OptionalStock.vue'
