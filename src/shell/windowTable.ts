import type { BrowserWindow } from 'electron'

/** The open windows by name. */
export const windows = new Map<string, BrowserWindow>()
