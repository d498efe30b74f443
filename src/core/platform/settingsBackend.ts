/** One member of the settings file. */
export interface SettingsEntry {
  value: unknown
  /** When the entry expires, in milliseconds since 1970; null: never. */
  time: number | null
}

/** Where the entries are kept: the shell's file, a window's copy of it, or the browser's storage. */
export interface SettingsBackend {
  path: string
  read(key: string): SettingsEntry | undefined
  /** No entry: delete it. */
  write(key: string, entry: SettingsEntry | undefined): void
  clear(): void
  openInEditor(): void
}
