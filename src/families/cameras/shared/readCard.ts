import { isRecord, readNumber } from '../../../core/util/outside'
import { CustomCameraModule } from '../../../native/cameras'
import { findByLink } from '../p2p/askLinked'
import { cameraRead } from './cameraCalls'
import { type CardRecord, cardStates, checkoutSDCard } from './checkoutSDCard'

const patience = 6000

/** How a camera's storage card is at this moment. Whoever shows it or acts by it asks here, so that all say the same. */
export async function readCard(did: string, thing = findByLink(did), longest = patience): Promise<CardRecord> {
  const report = await cameraRead(() => CustomCameraModule.getDeviceInfo(did), longest)
  if (!isRecord(report) || !thing) throw new Error('no word of the card')
  const { total, free } = report
  return checkoutSDCard({ total, free, state: readNumber(report.state) }, thing)
}

/** What keeps it from being written or read; cameras that tell only its sizes are taken at those. */
export type CardLack = 'none' | 'faulty' | 'formats'
export function findLack({ state, total }: CardRecord): CardLack | undefined {
  if (state === cardStates.formats) return 'formats'
  if (state === cardStates.none || !total) return 'none'
  return state ? 'faulty' : undefined
}

/** Whether the camera records to its card. Only "0" says that it doesn't. */
export async function readIsRecording(did: string): Promise<boolean> {
  const answer = await cameraRead(() => CustomCameraModule.getLocalRecordStatus(did))
  if (answer === undefined || answer === null) throw new Error('no word of its recording')
  return String(answer) !== '0'
}
