import { toList, toNumber, toText } from '../../../core/util/outside'
import { writeClock } from '../../../core/util/words'
import { CustomCameraModule, type TfRecord } from '../../../native/cameras'
import { cameraRead } from '../shared/cameraCalls'
import { type CardLack, findLack, readCard, readIsRecording } from '../shared/readCard'
import type { Recording } from './Recording'

/** A full card has many. */
const patience = 20_000

/** On a camera's own card. Its clock knows no zone: `at` is the same date and hour by this phone's. */
export interface CardRecording extends Recording {
  /** "22:13"; empty where the camera has lost it. */
  time: string
  record: TfRecord
}
/** When it was, by the camera's clock. */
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

export interface CardContent {
  records: readonly CardRecording[]
  /** What keeps new ones, or all, from there. */
  lack?: CardLack | 'notRecording'
  /** The state of a faulty card, in words. */
  status?: string
}

/** What there is to see on the card: also what was recorded before that was turned off, or while it was well. */
export async function readCardContent(did: string): Promise<CardContent> {
  const card = await readCard(did)
  const lack = findLack(card)
  if (lack === 'none' || lack === 'formats') return { lack, records: [] }
  const isRecording = await readIsRecording(did)
  const records = toList<TfRecord>(await cameraRead(() => CustomCameraModule.getRecordList(did), patience))
  return {
    records: records.map(toRecording),
    lack: lack ?? (isRecording ? undefined : 'notRecording'),
    status: card.status,
  }
}
