import { ZigbeeSubDeviceProtocolBase } from '../../../things/kits/ZigbeeSubDeviceProtocolBase'
import type { HasReadings } from '../../../things/protocol/abilities'
import { reported } from '../../../things/protocol/PROTOCOL'

/** What a climate sensor behind a Zigbee hub reports, in hundredths. */
export class ZIGBEE_TEMP_HUMIDITY_PROTOCOL extends ZigbeeSubDeviceProtocolBase implements HasReadings {
  @reported accessor temperature: number | string = ''
  @reported accessor humidity: number | string = ''
  /** "c" or "f" */
  @reported accessor unit = 'c'
  /** The same of sensors with a display: 1 is Fahrenheit. */
  @reported accessor tempUnit: number | undefined
  /** What the sensor itself thinks: 1 is cold, 2 hot. */
  @reported accessor tempComfortStatus: number | undefined
  /** 1 is dry, 2 damp. */
  @reported accessor humiComfortStatus: number | undefined
  /** Between which limits it is content, in hundredths of a degree Celsius and of a percent. */
  @reported accessor tempComfortUpper: number | undefined
  @reported accessor tempComfortLower: number | undefined
  @reported accessor humiComfortUpper: number | undefined
  @reported accessor humiComfortLower: number | undefined
  /** What was done last with its button; -1 is nothing yet. */
  @reported accessor key = -1
}
