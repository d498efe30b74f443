import { computed, onScopeDispose, ref, type Ref } from 'vue'
import { $bus } from '../../core/session/bus'
import { json, oneOf, record, rowOf, text } from '../../core/checked'
import type { TextSettingName } from '../../core/settings/storedSettings'
import { debounce } from '../../core/timing'
import { userApi, type LayoutConfigEntry } from '../trade/userApi'
import { createUserDocument, type Change } from './userDocument'

/** A part of a layout, which the server keeps as a text of its own. */
interface LayoutPart<Part> {
  type: LayoutConfigEntry['type']
  /** Undefined, or an error, for a text that holds no such part. */
  parse(text: string): Part | undefined
  /** For a user who has stored none. */
  begin(): Part
}

interface LayoutKind<Layout> {
  /** Names the copy on this machine. */
  name: TextSettingName
  parts: { [Name in keyof Layout]: LayoutPart<Layout[Name]> }
  /** What was changed last is not on the server yet. It will be tried again. */
  onFailedSave(): void
}

export interface LayoutSurroundings {
  service?: Pick<typeof userApi, 'pcHomeLayoutConfigList' | 'configPcHomeLayout'>
  locks?: Pick<LockManager, 'request'>
}

const storedEntries = json(rowOf(record({ configValue: text, type: oneOf(1, 2, 3) })))

/** As long as a panel that is dragged may rest. */
const PAUSE = 300
const PAUSE_AFTER_FAILURE = 5000

/** A layout for as long as a screen shows it: changes are seen at once, and saved together a moment later. */
export function useLayout<Layout extends object>(
  { name, parts, onFailedSave }: LayoutKind<Layout>,
  { service = userApi, locks }: LayoutSurroundings = {},
) {
  const layout = ref() as Ref<Layout | undefined>
  const isOwn = ref(false)
  let isLoaded = false
  let isLeft = false
  /** Something that the user has arranged is not on the server yet: only then is he told of a failed save. */
  let isArranged = false
  /** What the server does not have yet. */
  const changes: Change<Layout>[] = []
  /** So many of them are on their way. */
  let sent = 0
  /** What the server held before those. */
  let before: LayoutConfigEntry[] = []

  const names = Object.keys(parts) as (keyof Layout)[]

  const entriesOf = (layout: Layout): LayoutConfigEntry[] =>
    names.map((part) => ({ configValue: JSON.stringify(layout[part]), type: parts[part].type }))

  function read<Part>({ type, parse, begin }: LayoutPart<Part>, entries: LayoutConfigEntry[]) {
    const stored = entries.find((entry) => entry.type === type)?.configValue
    try {
      return (stored ? parse(stored) : undefined) ?? begin()
    } catch (error) {
      console.warn(name, error)
      return begin()
    }
  }
  const layoutOf = (entries: LayoutConfigEntry[]) =>
    Object.fromEntries(names.map((part) => [part, read(parts[part], entries)])) as Layout

  /** In the order of the parts. */
  async function ask() {
    const entries: LayoutConfigEntry[] = []
    for (const { type } of names.map((part) => parts[part])) {
      const [entry] = (await service.pcHomeLayoutConfigList({ type })) ?? []
      if (entry) entries.push({ configValue: entry.configValue, type })
    }
    return layoutOf(entries)
  }

  /** Together, so that the server never holds one part without the other. */
  async function write(next: Layout) {
    const entries = entriesOf(next)
    const changed = entries.filter(({ configValue }, index) => configValue !== before[index]?.configValue)
    try {
      if (changed.length) await service.configPcHomeLayout(changed)
    } catch (error) {
      // Perhaps it has arrived, and only the answer was lost.
      if (JSON.stringify(entriesOf(await ask())) !== JSON.stringify(entries)) throw error
    }
    changes.splice(0, sent)
    return next
  }

  const document = createUserDocument<Layout>(
    {
      name,
      read: ask,
      write,
      begin: () => layoutOf([]),
      readCopy() {
        const entries = storedEntries($bus.getStorage(name))
        return entries?.length === names.length ? layoutOf(entries) : undefined
      },
      keepCopy: (next) => $bus.putStorage(name, JSON.stringify(entriesOf(next))),
    },
    { onLoad: show, locks },
  )

  /** Once the user's layout has come, nothing moves on the screen but by his hand. */
  function show(isCopy: boolean) {
    if (isLoaded) return
    isLoaded = !isCopy
    const stored = document.stored()
    const next = layoutOf(stored ? entriesOf(stored) : [])
    for (const change of changes) change(next)
    isOwn.value = !!stored
    // Panels hold on to their records, so those stay unless another machine has changed something.
    if (JSON.stringify(next) !== JSON.stringify(layout.value)) layout.value = next
  }

  async function save({ isAgain = false } = {}) {
    if (!changes.length) return
    try {
      await document.save((newest) => {
        before = entriesOf(newest)
        sent = changes.length
        for (const change of changes) change(newest)
      })
      isOwn.value = true
      isArranged = changes.length > 0 && isArranged
    } catch {
      if (!isAgain && isArranged) onFailedSave()
      if (!isLeft) saveAgain({ isAgain: true })
    }
  }
  const saveSoon = debounce(save, PAUSE)
  const saveAgain = debounce(save, PAUSE_AFTER_FAILURE)
  const refuseSoon = debounce(onFailedSave, PAUSE)

  onScopeDispose(() => {
    isLeft = true
    for (const waiting of [saveSoon, saveAgain, refuseSoon]) waiting.cancel()
    void save()
    document.rest()
  })

  function run(change: Change<Layout>, { isWhole = false, isByTheWay = false } = {}) {
    if (!layout.value) return
    change(layout.value)
    // What is done to the layout of a beginner must not be done to that of the user, which could not be read yet.
    if (!isOwn.value && !isWhole && !changes.length) return isByTheWay ? undefined : refuseSoon()
    isArranged ||= !isByTheWay
    changes.push(change)
    saveSoon()
  }

  return {
    /** Undefined until there is something to show. */
    layout: computed(() => layout.value),
    /** Else it is that of a beginner, until the user's own can be read. */
    isOwn: computed(() => isOwn.value),
    async load() {
      if (!(await document.load()) && !layout.value) show(true)
    },
    /**
     * The change may run again, when the answer to its first save was lost, and then has nothing to do. `isByTheWay`:
     * the user has done something else, such as to choose a stock, and need not hear that it can't be saved.
     */
    change: (change: Change<Layout>, options?: { isByTheWay?: boolean }) => run(change, options),
    /** The user gives up his layout, whatever it is. */
    reset: () => run((layout) => Object.assign(layout, layoutOf([])), { isWhole: true }),
  }
}
