/** One entry of a side menu. */
export interface SideMenuItem {
  /** Unique in its menu. */
  key: number
  /** 1: the main menu; 2: the menu at the foot. */
  level: 1 | 2
  /** Route name of the entry's page, or "settings", which has a window of its own. */
  name: string
  path: string
  value: string
  /** Icon class. */
  src: string
}
