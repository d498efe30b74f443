import type { BuildSettings } from './buildSettings'
import type { SettingsEntry } from './settingsBackend'

/** Answer of a shell operation: a failure, or `false` and the result. */
export type ShellCallback<T = unknown> = (err: ShellFailure | false, payload?: T) => void

export interface ShellFailure {
  message: string
}

export type WindowName = 'mainWindow' | 'loginWindow' | (string & {})

/** Size, position, look and behaviour that a window may ask for; everything else is the shell's. */
export interface ChildWindowOptions {
  x?: number
  y?: number
  width?: number
  height?: number
  minWidth?: number
  minHeight?: number
  center?: boolean
  useContentSize?: boolean
  resizable?: boolean
  minimizable?: boolean
  alwaysOnTop?: boolean
  fullscreen?: boolean
  frame?: boolean
  titleBarStyle?: 'default' | 'hidden' | 'hiddenInset'
  backgroundColor?: string
}

/** Requests that a window makes to the shell. The first argument is the callback, or nothing. */
export interface ShellBridge {
  manualClose(callback?: ShellCallback | string | null, windowName?: WindowName): void
  windowFocus(callback?: ShellCallback | null, windowName?: WindowName): void
  windowClose(callback?: ShellCallback | null, windowName?: WindowName): void
  windowMax(callback?: ShellCallback | null, windowName?: WindowName): void
  windowMin(callback?: ShellCallback | null, windowName?: WindowName): void
  getWindowMaximized(callback?: ShellCallback<boolean> | string | null, windowName?: WindowName): void
  mainWindowClose(callback?: ShellCallback | null): void
  loginWindowClose(callback?: ShellCallback | null): void
  createNewWindow(
    callback: ShellCallback | null | undefined,
    windowName: WindowName,
    options: ChildWindowOptions,
    hashRoute: string,
  ): void
  windowRouteChange(
    callback: ShellCallback | null | undefined,
    message: { windowName: WindowName; path: string },
  ): void
  windowIpc(callback: ShellCallback | null | undefined, message: WindowMessage): void
  openLoginWindow(): void
  closeAllChildWindow(callback?: ShellCallback | null): void
}

/** A message from one window to another. It arrives whole, under the name `ipcName`. */
export interface WindowMessage {
  windowName: WindowName
  ipcName: string
  [field: string]: unknown
}

/** The record that all windows share through the shell. */
export interface ShareObject {
  startSensor: boolean
  selfStock: string[]
  isStareWaterfallWindowExist: boolean
  hkQuoteLevel: number
  sysLangType: string
}

interface Rectangle {
  x: number
  y: number
  width: number
  height: number
}

/** What a window learns from the shell before its page starts. */
export interface ShellStart {
  build: BuildSettings
  settings: Record<string, SettingsEntry>
  settingsPath: string
  /** Name of the operating system as Node gives it. */
  platform: string
  /** 32 lower-case hexadecimal digits. */
  machineId: string
  /** The identifier of the operating system from which `machineId` is made. */
  osMachineId: string
  /** Language type of the operating system: "1", "2" or "3". */
  sysLangType: string
  /** Pages from outside can be shown in a `<webview>`; without it, in an inner frame. */
  hasWebView: boolean
}

/** What the shell offers a window beside the requests of `callShellBridge`. Every `on…` returns its end. */
export interface ShellHost {
  start(): Promise<ShellStart>
  /** Stores an entry, or deletes it when there is none. */
  writeSetting(key: string, entry: SettingsEntry | undefined): void
  openSettingsFile(): void
  /** An entry was written or deleted. All windows hear of it, in the same order; `isOwn` where it was asked. */
  onSetting(listener: (key: string, entry: SettingsEntry | undefined, isOwn: boolean) => void): () => void
  /** Messages from other windows, and `pcEndEvent` when the program is about to quit. */
  onMessage(ipcName: string, listener: (message: Record<string, unknown>) => void): () => void
  readShareObject(): Promise<ShareObject>
  writeShareObject(fields: Partial<ShareObject>): void
  /** Bounds of this window and of the display that holds it; no display: nothing. */
  placement(): Promise<{ window: Rectangle; display?: Rectangle }>
  /** Closes this window, as the shell has asked by the message `leave`, or `logOut` to end the login first. */
  closeAgreed(): void
  /** The window does not close yet: its user has a question to answer first. */
  keepOpen(): void
  relaunch(): void
  /** Opens an address outside the client: `http:`, `https:` and `mailto:` only. */
  openExternal(address: string): void
}

declare global {
  interface Window {
    callShellBridge?: ShellBridge
    shellHost?: ShellHost
  }
}
