import { json, recordOrNone } from '../core/checked'

/** What the server says beside the text of a notice or message. */
export interface PushPloy {
  /** What a click does: 2 shows `content`, 3 opens `jumpPageUrl`. */
  clickResult?: number
  /** The user may close it. */
  clickClose?: boolean | number
  content?: string
  jumpPageUrl?: string
  /** Address of a picture. */
  imgUrl?: string
}

/** One that cannot be read says nothing, and takes nothing else with it. */
export const readPushPloy = (ploy?: string): PushPloy =>
  json(recordOrNone<PushPloy>(['clickResult']))(ploy) ?? {}
