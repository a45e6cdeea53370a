import type { HasReadings } from '../../../things/protocol/abilities'
import { PROTOCOL } from '../../../things/protocol/PROTOCOL'

/** How dusty, light and loud it is, from 0 to 10. */
export const levels = [
  { key: 'dusty', name: 'SENSOR_DUST' },
  { key: 'light', name: 'SENSOR_LIGHT' },
  { key: 'noise', name: 'SENSOR_NOISE' },
] as const
export const maxLevel = 10

/** A sensor with five readings. */
export class SENSOR_CENTER_PROTOCOL extends PROTOCOL implements HasReadings {
  /** "f" for degrees Fahrenheit. */
  get unit(): string | undefined {
    return this.params['unit']
  }
}
