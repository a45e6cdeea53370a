import type { TextKey } from '../../../core/texts/I18n'
import { CalendarClock, Endless, Radar, UserRound } from '../../../ui/icons'
import type { Drawing } from '../../../ui/touch/QXImage'

/** A recording, from the cloud, a card or a phone. */
export interface Recording {
  id: string
  /** When it begins, in ms. */
  at: number
  /** Length in seconds; 0 if unknown. */
  seconds: number
  /** What started the recording, as a number. See `getSign`. */
  kind?: number
  /** A name, if the source gives one. */
  title?: string
}

/** A source of recordings. Each function throws if there is no answer. */
export interface RecordSource<R extends Recording> {
  /** The newest recordings between two moments. */
  readPage(before: number, after?: number): Promise<R[]>
  /** The days with recordings between two moments, each as its midnight. */
  readDays(from: number, to: number): Promise<number[]>
  /** Saves the recording's still picture to this file. False if there is none. */
  savePicture(record: R, file: string): Promise<boolean>
  /** Saves the recording itself to this file. False if there is none. */
  saveClip(record: R, file: string): Promise<boolean>
  /** Deletes the recording. False if the source refuses. */
  remove?(record: R): Promise<boolean>
}
/** How many recordings a source returns at once. */
export const pageSize = 20

/** Unknown kinds, from newer cameras, are shown as a person. */
const person = { icon: UserRound, name: 'MOTION_DETECTION_ALERT' } as const
const signs: Record<number, { icon: Drawing; name: TextKey }> = {
  0: { icon: Endless, name: 'CAMERA_SIGN_ALWAYS' },
  3: { icon: CalendarClock, name: 'CAMERA_SIGN_PLAN' },
  5: { icon: Radar, name: 'CAMERA_SIGN_EVENT' },
}
/** The icon and the name of what has started a recording. */
export const getSign = (kind = 1): { icon: Drawing; name: TextKey } => signs[kind] ?? person
