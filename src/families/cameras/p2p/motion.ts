import { CustomCameraModule } from '../../../native/cameras'
import { isSame } from '../../../things/changes/mergeEdits'
import { cameraRead, cameraWrite, writeSurely } from '../shared/cameraCalls'

/** Motion detection: sensitivity from 0 (off) to 3, and whether the camera sends notices. */
export interface Motion {
  level: number
  isWarning: boolean
}
/** Cameras count sensitivity in steps of 25. Other apps may set values in between. */
const step = 25
const toLevel = (status: number): number => (status > 0 ? Math.min(3, Math.max(1, Math.round(status / step))) : 0)

/** Reads the settings of motion detection from the camera. */
export async function readMotion(did: string): Promise<Motion> {
  const { motionStatus, warningStatus } = await cameraRead(() => CustomCameraModule.getMotionStatus(did))
  return { level: toLevel(Number(motionStatus)), isWarning: Number(warningStatus) > 0 }
}
export const writeMotion = (did: string, motion: Motion): Promise<void> =>
  writeSurely(
    () => cameraWrite(() => CustomCameraModule.setMotionStatus(did, motion.level * step, Number(motion.isWarning))),
    async () => isSame(await readMotion(did), motion),
  )
