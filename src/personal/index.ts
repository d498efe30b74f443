/** The user's own page: who he is, what he owns, and what he can ask of the broker. */
export { default } from './PersonalPage.vue'
