import { readFileSync } from 'node:fs'
import path from 'node:path'
import type { BuildSettings } from '../core/platform/buildSettings'
import { editionAliases } from '../core/environment/editions'

/** `npm start` hands the build settings over; an installed program has them in a file beside its pages. */
export const build: BuildSettings = JSON.parse(
  process.env.CLIENT_SETTINGS ?? readFileSync(path.join(import.meta.dirname, '../settings.json'), 'utf8'),
)

export const edition = editionAliases[build.brokerCode] ?? build.brokerCode
