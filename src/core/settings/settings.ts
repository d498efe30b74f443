import { platform } from '../platform/platform'
import { createSettingsStore, type SettingsStore } from './settingsStore'

export type { SettingsStore }

/** The settings that all windows share. */
export const $settingsStore = createSettingsStore(platform.settings, platform.build.settingsPassphrase)
