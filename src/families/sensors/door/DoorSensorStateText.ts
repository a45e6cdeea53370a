import { I18n, type TextKey } from '../../../core/texts/I18n'
import { TimeUtil } from '../../../core/util/TimeUtil'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { WIFI_DOOR_SENSOR_PROTOCOL } from './protocol'

type Words = Record<'open' | 'closed', TextKey>

export const DoorSensorStateText = {
  /** The door's state in words. Lists and the page use different ones for open and closed. */
  getState(protocol: WIFI_DOOR_SENSOR_PROTOCOL | undefined, { open, closed }: Words): string {
    if (!protocol?.switch) return I18n.t('SENSOR_NO_REPORT')
    return I18n.t(protocol.isTakenOff ? 'DOOR_TAKEN_OFF' : protocol.isOn() ? open : closed)
  },
  /** The door's state and when it last moved: "Open · 08:05". */
  getStatusText(thing: Thing): string {
    const protocol = stateOf(thing, WIFI_DOOR_SENSOR_PROTOCOL)
    const state = DoorSensorStateText.getState(protocol, { open: 'DOOR_OPENED', closed: 'DOOR_SENSOR_CLOSED' })
    return [state, TimeUtil.getLastTime(protocol?.movedAt)].filter(Boolean).join(' · ')
  },
}
