import { $settingsStore } from '../settings/settings'

/** In the order in which the user chooses from them. */
export const offeredBeeps = [
  'none',
  'approval',
  'trade',
  'chimes',
  'dice',
  'digital',
  'game',
  'notify',
  'ring',
  'stone',
] as const

/** No longer offered, but they may stand in the settings. */
export const formerBeeps = ['complete', 'horn', 'mantrade', 'orderSent', 'request'] as const

/** Settings that hold the sound of an event. */
export type BeepSetting = 'settings_beep_transaction' | 'settings_beep_order'

const files = import.meta.glob<string>('../../assets/sounds/*', {
  eager: true,
  query: '?url',
  import: 'default',
})

/** Plays the sound that the user has chosen for an event, and cuts off one that still plays. */
export function playBeep(setting: BeepSetting) {
  const sound = $settingsStore.get(setting)
  if (sound === 'none') return

  const players = [...document.querySelectorAll<HTMLAudioElement>('.beep-audio')]
  for (const player of players) player.pause()
  const player = players.find(({ dataset }) => dataset.type === sound) ?? createPlayer(sound)
  // A beep that the next one cuts off fails too.
  player?.play().catch((error) => console.debug('beep', sound, error))
}

function createPlayer(sound: string) {
  const file = files[`../../assets/sounds/${sound}.${sound === 'dice' ? 'mp3' : 'wav'}`]
  if (!file) return undefined
  const player = new Audio(file)
  player.className = 'beep-audio'
  player.dataset.type = sound
  document.body.append(player)
  return player
}
