/** Kind of operating system by which charts choose fonts and headers name the device. */
export type OsType = 'xp' | 'windows' | 'ios'

export function readOsType(userAgent: string): OsType {
  if (/Windows NT 5|Windows XP/.test(userAgent)) return 'xp'
  return userAgent.includes('Mac OS') ? 'ios' : 'windows'
}

/** "ios" stands for macOS. */
export const osType = readOsType(navigator.userAgent)
