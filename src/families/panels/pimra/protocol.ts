import type { HasBattery } from '../../../things/protocol/abilities'
import { PROTOCOL, reported, reportedNumber } from '../../../things/protocol/PROTOCOL'

/** The tablet's two cameras. */
export const LensFacing = { front: 'front', back: 'back' } as const

/** A tablet on the wall that shows the home, and can be called. */
export class PIMRA_APP_PROTOCOL extends PROTOCOL implements HasBattery {
  @reportedNumber accessor battery: number | undefined
  /** The camera in use; undefined until the tablet has reported it. */
  @reported accessor lens_facing: keyof typeof LensFacing | undefined
}
