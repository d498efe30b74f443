/** Every shared component in its states: for building and reviewing them, not for users. */
export { default } from './Gallery.vue'
