import { isRecord, toList, toNumber, toText } from '../../../core/util/outside'
import { writeClock } from '../../../core/util/words'
import { CustomCameraModule, type TfRecord } from '../../../native/cameras'
import { cameraRead } from '../shared/cameraCalls'
import { type CardLack, findLack, readCard, readIsRecording } from '../shared/readCard'
import type { Recording } from './Recording'

/** How long the camera may take to list its recordings. A full card has many. */
const listTimeout = 20_000

/**
 * A recording on a camera's card. The camera sends no time zone: `at` is its date and hour read in the phone's zone.
 */
export interface CardRecording extends Recording {
  /** "22:13"; empty if the camera has no time for it. */
  time: string
  record: TfRecord
}
/** Reads a recording's date and time, by the camera's clock. */
export function readCardRecord({ utcTime }: TfRecord): Pick<CardRecording, 'at' | 'time'> {
  const utc = Math.trunc(toNumber(utcTime))
  if (utc <= 0) return { at: 0, time: '' }
  const moment = new Date(utc)
  const [hour, minute] = [moment.getUTCHours(), moment.getUTCMinutes()]
  const own = new Date(moment.getUTCFullYear(), moment.getUTCMonth(), moment.getUTCDate(), hour, minute)
  return { at: own.getTime(), time: writeClock(hour, minute) }
}
const toRecording = (record: TfRecord, place: number): CardRecording => ({
  ...readCardRecord(record),
  id: `${place} ${toText(record.buffer)}`,
  seconds: 0,
  kind: toNumber(record.event, 1),
  record,
})

/** The recordings on a camera's card, and what is wrong with the card. */
export interface CardContent {
  records: readonly CardRecording[]
  /** Why there are no new recordings, or none at all. */
  lack?: CardLack | 'notRecording'
  /** The state of a faulty card, in words. */
  status?: string
}

/** Reads the card's recordings. Older ones are listed even if recording is off or the card is faulty now. */
export async function readCardContent(did: string): Promise<CardContent> {
  const card = await readCard(did)
  const lack = findLack(card)
  if (lack === 'none' || lack === 'formatting') return { lack, records: [] }
  const isRecording = await readIsRecording(did)
  const records = toList<TfRecord>(await cameraRead(() => CustomCameraModule.getRecordList(did), listTimeout))
  return {
    records: records.filter(isRecord).map(toRecording),
    lack: lack ?? (isRecording ? undefined : 'notRecording'),
    status: card.status,
  }
}
