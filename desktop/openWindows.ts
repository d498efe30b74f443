/*
 * Holds one shared set of windows, and imports only their type.
 */
import type { BrowserWindow } from './browserWindow'

export const openWindows = new Set<BrowserWindow>()
