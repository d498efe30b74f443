/** The window with everything that the user can set. */
export { default } from './SettingsWindow.vue'
