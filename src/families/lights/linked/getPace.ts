import type { Pace } from '../../../things/kits/pacer/Pacer'
import type { Thing } from '../../../things/model/Thing'

/** How often a light gets new values while the user drags a slider: more often while the phone is linked to it by Bluetooth. */
export const getPace = ({ bleControl }: Thing): Pace => ({ interval: bleControl ? 200 : 400 })
