import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { WIFI_DOOR_SENSOR_PROTOCOL } from './protocol'

export const DoorSensorStateText = {
  /** "Open  08:05:09" */
  getStatusText(thing: Thing): string {
    const protocol = stateOf(thing, WIFI_DOOR_SENSOR_PROTOCOL)
    const [, time = ''] = (protocol?.actionTime ?? '').split('  ')
    return `${I18n.t(protocol?.isOn() ? 'open' : 'DOOR_SENSOR_CLOSED')}  ${time}`
  },
}
