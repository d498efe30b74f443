import {
  closeSync,
  existsSync,
  fsyncSync,
  mkdirSync,
  openSync,
  readFileSync,
  renameSync,
  writeFileSync,
} from 'node:fs'
import path from 'node:path'
import type { SettingsEntry } from '../core/platform/settingsBackend'

/**
 * The settings of the user, one JSON object. The shell is the only writer, and the file is always whole: what
 * changes within one turn of the event loop goes to a new file, which then takes the place of the old one.
 */
export function openSettingsFile(file: string) {
  const entries = new Map(Object.entries(readEntries(file)))
  let pending: NodeJS.Immediate | undefined
  let isSaved = true

  function save() {
    clearImmediate(pending)
    pending = undefined
    try {
      replaceFile(file, JSON.stringify(Object.fromEntries(entries), null, 2))
      isSaved = true
    } catch (error) {
      console.error(`The settings could not be written to ${file}:`, error)
    }
  }

  return {
    path: file,
    entries: () => Object.fromEntries(entries),
    read: (key: string) => entries.get(key),
    write(key: string, entry: SettingsEntry | undefined) {
      if (entry) entries.set(key, entry)
      else entries.delete(key)
      isSaved = false
      pending ??= setImmediate(save)
    },
    /** Writes now what is still to be written, or could not be before; for the end of the program. */
    flush() {
      if (!isSaved) save()
    },
  }
}

function readEntries(file: string): Record<string, SettingsEntry> {
  if (!existsSync(file)) return {}
  try {
    const entries = JSON.parse(readFileSync(file, 'utf8'))
    if (entries && typeof entries === 'object' && !Array.isArray(entries)) return entries
  } catch {
    // Told below.
  }
  setAside(file)
  return {}
}

function setAside(file: string) {
  const aside = `${file}.unreadable-${Date.now()}`
  console.error(`The settings file cannot be read; the client starts without it. It is kept as ${aside}`)
  try {
    renameSync(file, aside)
  } catch (error) {
    console.error(error)
  }
}

function replaceFile(file: string, text: string) {
  mkdirSync(path.dirname(file), { recursive: true })
  const fresh = `${file}.new`
  const handle = openSync(fresh, 'w', 0o600)
  try {
    writeFileSync(handle, text)
    fsyncSync(handle)
  } finally {
    closeSync(handle)
  }
  renameSync(fresh, file)
  // Else a loss of power could bring back the old file. Windows opens no folders.
  if (process.platform !== 'win32') sync(path.dirname(file))
}

function sync(folder: string) {
  const handle = openSync(folder, 'r')
  try {
    fsyncSync(handle)
  } finally {
    closeSync(handle)
  }
}
