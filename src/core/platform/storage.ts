/** Lasts as long as the page. */
class PageStorage implements Storage {
  private readonly entries = new Map<string, string>()

  get length() {
    return this.entries.size
  }
  key = (index: number) => [...this.entries.keys()][index] ?? null
  getItem = (key: string) => this.entries.get(key) ?? null
  setItem = (key: string, value: string) => void this.entries.set(key, String(value))
  removeItem = (key: string) => void this.entries.delete(key)
  clear = () => this.entries.clear()
}

/** The browser's storage. Some browsers keep it from pages within those of another site. */
export const storage = openStorage()

function openStorage(): Storage {
  try {
    return localStorage
  } catch {
    return new PageStorage()
  }
}

export const keysIn = (from: Storage): string[] =>
  Array.from({ length: from.length }, (_, index) => from.key(index)!)
