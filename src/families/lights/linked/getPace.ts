import type { Pace } from '../../../things/kits/pacer/Pacer'
import type { Thing } from '../../../things/model/Thing'

/** The light follows faster while the phone is linked to it. */
export const getPace = ({ bleControl }: Thing): Pace => ({ interval: bleControl ? 200 : 400 })
