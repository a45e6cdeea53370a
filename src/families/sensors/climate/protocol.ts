import { readAir } from '../../../things/kits/readings/air'
import { ZigbeeSubDeviceProtocolBase } from '../../../things/kits/ZigbeeSubDeviceProtocolBase'
import type { Air, HasReadings } from '../../../things/protocol/abilities'
import { reported, reportedNumber } from '../../../things/protocol/PROTOCOL'

/** What a climate sensor behind a Zigbee hub reports, in hundredths. */
export class ZIGBEE_TEMP_HUMIDITY_PROTOCOL extends ZigbeeSubDeviceProtocolBase implements HasReadings {
  @reportedNumber accessor temperature: number | undefined
  @reportedNumber accessor humidity: number | undefined
  /** "c" or "f" */
  @reported accessor unit = 'c'
  /** The unit of sensors with a display: 1 is Fahrenheit. */
  @reportedNumber accessor tempUnit: number | undefined
  /** How the sensor judges the air: 1 is cold, 2 hot. */
  @reportedNumber accessor tempComfortStatus: number | undefined
  /** 1 is dry, 2 damp. */
  @reportedNumber accessor humiComfortStatus: number | undefined
  /** The limits of pleasant air, in hundredths of a degree Celsius and of a percent. */
  @reportedNumber accessor tempComfortUpper: number | undefined
  @reportedNumber accessor tempComfortLower: number | undefined
  @reportedNumber accessor humiComfortUpper: number | undefined
  @reportedNumber accessor humiComfortLower: number | undefined
  /** How its button was pressed last. */
  @reportedNumber accessor key: number | undefined

  get roomAir(): Air {
    return readAir(this.temperature, this.humidity, 100)
  }
}
