import type { Pace } from '../../../things/kits/pacer/Pacer'
import type { Thing } from '../../../things/model/Thing'

/** Values are sent faster while the phone is linked to the light by Bluetooth. */
export const getPace = ({ bleControl }: Thing): Pace => ({ interval: bleControl ? 200 : 400 })
