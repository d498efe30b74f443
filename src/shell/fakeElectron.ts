import { EventEmitter } from 'node:events'
import { vi } from 'vitest'

/** As much of `electron` as the shell's rules need, without anything to see. */
export function makeFakeElectron(dataFolder: string) {
  class BrowserWindow extends EventEmitter {
    static all: BrowserWindow[] = []
    static fromWebContents = (contents: unknown) =>
      BrowserWindow.all.find((one) => one.webContents === contents)
    isGone = false
    visible: boolean
    address = ''
    webContents = Object.assign(new EventEmitter(), {
      send: vi.fn(),
      setZoomFactor: vi.fn(),
      setWindowOpenHandler: vi.fn(),
      isDestroyed: () => this.isGone,
    })
    loadURL = vi.fn(async (url: string) => void (this.address = url))
    setSkipTaskbar = vi.fn()
    reload = vi.fn()

    constructor(public options: Record<string, unknown>) {
      super()
      this.visible = options.show !== false
      BrowserWindow.all.push(this)
    }

    isDestroyed = () => this.isGone
    isVisible = () => this.visible
    show = vi.fn(() => {
      this.visible = true
      this.emit('show')
    })
    hide = vi.fn(() => void (this.visible = false))
    minimize = vi.fn(() => void (this.visible = false))
    isMinimized = () => !this.visible
    getTitle = () => 'Broker'
    getBounds = () => ({ x: 1, y: 2, width: 3, height: 4 })

    /** Like a real one, it has closed some time after it was asked to. */
    close = vi.fn(() => {
      let isPrevented = false
      this.emit('close', { preventDefault: () => (isPrevented = true) })
      if (!isPrevented) setTimeout(() => this.destroy())
    })
    destroy() {
      if (this.isGone) return
      this.isGone = true
      BrowserWindow.all = BrowserWindow.all.filter((one) => one !== this)
      this.emit('closed')
      if (!BrowserWindow.all.length) app.emit('window-all-closed')
    }
  }

  class Tray extends EventEmitter {
    static all: Tray[] = []
    setContextMenu = vi.fn()
    setToolTip = vi.fn()
    destroy = vi.fn(() => void (Tray.all = Tray.all.filter((one) => one !== this)))
    constructor() {
      super()
      Tray.all.push(this)
    }
  }

  const app = Object.assign(new EventEmitter(), {
    requestSingleInstanceLock: vi.fn(() => true),
    whenReady: async () => {},
    getPath: () => dataFolder,
    getLocale: vi.fn(() => 'zh-TW'),
    setAppUserModelId: vi.fn(),
    relaunch: vi.fn(),
    quit: vi.fn(),
    exit: vi.fn(),
  })

  return {
    app,
    BrowserWindow,
    Tray,
    ipcMain: new EventEmitter(),
    dialog: { showMessageBox: vi.fn(async () => ({ response: 0 })) },
    Menu: { buildFromTemplate: vi.fn((template: unknown) => template), setApplicationMenu: vi.fn() },
    screen: { getDisplayMatching: () => ({ bounds: { x: 0, y: 0, width: 1600, height: 1000 } }) },
    protocol: { registerSchemesAsPrivileged: vi.fn(), handle: vi.fn() },
    session: {
      defaultSession: { setPermissionCheckHandler: vi.fn(), setPermissionRequestHandler: vi.fn() },
    },
    shell: { openExternal: vi.fn(async () => {}), openPath: vi.fn(async () => '') },
  }
}

export type FakeElectron = ReturnType<typeof makeFakeElectron>
export type FakeWindow = InstanceType<FakeElectron['BrowserWindow']>
