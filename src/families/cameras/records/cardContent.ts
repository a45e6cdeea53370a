import { toList, toNumber, toText } from '../../../core/util/outside'
import { writeClock } from '../../../core/util/words'
import { CustomCameraModule, type TfRecord } from '../../../native/cameras'
import { cameraRead } from '../shared/cameraCalls'
import type { Recording } from './Recording'

const patience = { answer: 10_000, list: 20_000 }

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

export type CardContent = 'noCard' | 'notRecording' | readonly CardRecording[]

/** What there is to see on the card, or what keeps it from there. */
export async function readCardContent(did: string): Promise<CardContent> {
  if (!did) return 'noCard' // the cloud hasn't told how to reach it
  const card = await cameraRead(() => CustomCameraModule.getDeviceInfo(did), patience.answer)
  if (!Number.parseInt(String(card?.total ?? 0), 10)) return 'noCard'
  const isRecording = await cameraRead(() => CustomCameraModule.getLocalRecordStatus(did), patience.answer)
  if (String(isRecording) === '0') return 'notRecording'
  const records = toList<TfRecord>(await cameraRead(() => CustomCameraModule.getRecordList(did), patience.list))
  return records.map(toRecording)
}
