import { desktopOrigins } from '../src/core/platform/desktopOrigins'

/** All host names of these services lead to this machine, and nobody else can give his pages one. */
const OWN_HOST = /^(?:(?:[\w-]+\.)*localhost|127\.0\.0\.1):\d+$/

/** Whether a request comes from the client's own pages or from a program: any web site could try to send one. */
export function isOwnCaller({ host = '', origin }: { host?: string; origin?: string }): boolean {
  if (!OWN_HOST.test(host)) return false
  if (!origin || Object.values(desktopOrigins).includes(origin)) return true
  const [, from = ''] = origin.split('http://')
  return OWN_HOST.test(from) && from.split(':')[1] === host.split(':')[1]
}
