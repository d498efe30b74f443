import { computed, onScopeDispose, ref, type Ref } from 'vue'
import { $bus } from '../core/bus'
import type { TextSettingName } from '../core/storedSettings'
import { debounce } from '../core/timing'
import { userApi, type LayoutConfigEntry } from './trade/userApi'
import { createUserDocument, type Change } from './userDocument'

/** A part of the user's layout that the server keeps for itself. */
export interface LayoutPart<Layout> {
  type: LayoutConfigEntry['type']
  /** Names the copy on this machine. */
  name: TextSettingName
  /** Undefined, or an error, for a text that holds no layout. */
  parse(text: string): Layout | undefined
  /** For a user who has stored none. */
  begin(): Layout
  /** What was changed last is not on the server yet. It goes there with the next change, or when the screen goes. */
  onFailedSave(): void
}

export interface LayoutSurroundings {
  service?: Pick<typeof userApi, 'pcHomeLayoutConfigList' | 'configPcHomeLayout'>
  locks?: Pick<LockManager, 'request'>
}

/** As long as a panel that is dragged may rest. */
const PAUSE = 300

/** A layout for as long as a screen shows it: changes are seen at once, and saved together a moment later. */
export function useLayout<Layout extends object>(
  { type, name, parse, begin, onFailedSave }: LayoutPart<Layout>,
  { service = userApi, locks }: LayoutSurroundings = {},
) {
  /** Undefined until there is something to show. */
  const layout = ref() as Ref<Layout | undefined>
  /** What the server does not have yet. */
  const changes: Change<Layout>[] = []
  /** So many of them are on their way. */
  let sent = 0

  function read(text?: string) {
    try {
      return text ? parse(text) : undefined
    } catch (error) {
      console.warn(name, error)
    }
  }

  const document = createUserDocument<Layout>(
    {
      name,
      async read() {
        const entries = await service.pcHomeLayoutConfigList({ type })
        return read(entries?.[0]?.configValue) ?? begin()
      },
      async write(next) {
        await service.configPcHomeLayout([{ configValue: JSON.stringify(next), type }])
        changes.splice(0, sent)
        return next
      },
      begin,
      readCopy: () => read($bus.getStorage(name)),
      keepCopy: (next) => $bus.putStorage(name, JSON.stringify(next)),
    },
    { onLoad: show, locks },
  )

  function show() {
    const next: Layout = JSON.parse(JSON.stringify(document.stored() ?? begin()))
    for (const change of changes) change(next)
    // Panels hold on to their records, so those stay unless another window or machine has changed something.
    if (JSON.stringify(next) !== JSON.stringify(layout.value)) layout.value = next
  }

  async function save() {
    if (!changes.length) return
    try {
      await document.save((newest) => {
        sent = changes.length
        for (const change of changes) change(newest)
      })
      show()
    } catch {
      onFailedSave()
    }
  }
  const saveSoon = debounce(save, PAUSE)

  onScopeDispose(() => {
    saveSoon.cancel()
    void save()
    document.rest()
  })

  return {
    layout: computed(() => layout.value),
    async load() {
      if (!(await document.load())) show()
    },
    change(change: Change<Layout>) {
      if (!layout.value) return
      change(layout.value)
      changes.push(change)
      saveSoon()
    },
  }
}
