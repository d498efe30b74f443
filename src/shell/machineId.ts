import { execFile } from 'node:child_process'
import { createHash } from 'node:crypto'
import { readFile } from 'node:fs/promises'
import { promisify } from 'node:util'
import { randomString } from '../core/identifiers'
import { settingsStore } from './settings'

const run = promisify(execFile)

/** Where each operating system keeps the identifier of its installation. */
const SOURCES: Partial<Record<NodeJS.Platform, () => Promise<string | undefined>>> = {
  async win32() {
    const key = 'HKEY_LOCAL_MACHINE\\SOFTWARE\\Microsoft\\Cryptography'
    const { stdout } = await run('reg', ['query', key, '/v', 'MachineGuid', '/reg:64'])
    return /REG_SZ\s+(\S+)/.exec(stdout)?.[1]
  },
  async darwin() {
    const { stdout } = await run('ioreg', ['-rd1', '-c', 'IOPlatformExpertDevice'])
    return /"IOPlatformUUID" = "([^"]+)"/.exec(stdout)?.[1]
  },
  linux: async () => (await readFile('/etc/machine-id', 'utf8')).trim(),
}

let machineId: ReturnType<typeof findMachineId> | undefined

/** The same at every start of this machine. */
export const readMachineId = () => (machineId ??= findMachineId())

async function findMachineId() {
  const osMachineId = (await SOURCES[process.platform]?.().catch(() => '')) || ownMachineId()
  return { osMachineId, machineId: createHash('md5').update(osMachineId).digest('hex') }
}

/** For a system without an identifier: one drawn at random and kept. */
function ownMachineId(): string {
  const kept = settingsStore.get('machineId') ?? randomString(32)
  settingsStore.put('machineId', kept)
  return kept
}
