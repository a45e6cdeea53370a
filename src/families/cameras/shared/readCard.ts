import { isRecord, readNumber } from '../../../core/util/outside'
import { CustomCameraModule } from '../../../native/cameras'
import { findByLink } from '../p2p/askLinked'
import { cameraRead } from './cameraCalls'
import { type CardRecord, cardStates, checkoutSDCard } from './checkoutSDCard'

const defaultTimeout = 6000

/** Reads the state of a camera's storage card. All pages use this, so that they show the same. */
export async function readCard(did: string, thing = findByLink(did), timeout = defaultTimeout): Promise<CardRecord> {
  const report = await cameraRead(() => CustomCameraModule.getDeviceInfo(did), timeout)
  if (!isRecord(report) || !thing) throw new Error('no report on the card')
  const { total, free } = report
  return checkoutSDCard({ total, free, state: readNumber(report.state) }, thing)
}

/** Why a storage card can't be used. */
export type CardLack = 'none' | 'faulty' | 'formatting'
/** Why the card can't be used, if so. Some cameras report only its size: 0 then means that there is no card. */
export function findLack({ state, total }: CardRecord): CardLack | undefined {
  if (state === cardStates.formatting) return 'formatting'
  if (state === cardStates.none || !total) return 'none'
  return state ? 'faulty' : undefined
}

/** Whether the camera records to its card. Only "0" says that it doesn't. */
export async function readIsRecording(did: string): Promise<boolean> {
  const answer = await cameraRead(() => CustomCameraModule.getLocalRecordStatus(did))
  if (answer === undefined || answer === null) throw new Error('no answer about recording')
  return String(answer) !== '0'
}
