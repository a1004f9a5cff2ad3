import type { PictureName } from '../../../pictures'
import type { VideoName } from '../../../videos'

/** A text, or what else can be sent. */
export type Words =
  | string
  | { picture: PictureName }
  | { film: VideoName }
  /** What is heard in a film. */
  | { sound: VideoName }
  /** The name of a place on the map. */
  | { place: string }
  /** The writer's own. */
  | { card: true }
  /** Their title. */
  | { goods: string }

/** Who writes what, or how many hours pass. */
export type Line = [handle: string, words: Words] | number

export interface Talk {
  between: [handle: string, other: string]
  /** When the last message was written. */
  hoursAgo: number
  /** How many the first one has not read. */
  unread?: number
  lines: Line[]
}
