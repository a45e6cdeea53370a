import { I18n } from '../../../core/texts/I18n'
import { readMoment, TimeUtil } from '../../../core/util/TimeUtil'
import { nameButton } from '../../../things/history/sensorRecords'
import { describePress, type SensorState, sensorStates } from '../../../things/kits/readings/states'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { ZIGBEE_SCENE_SWITCH_PROTOCAL, ZIGBEE_SENSOR_PROTOCOL } from './protocol'

/** A sensor's or button's state in words and picture. */
export interface Status {
  txtStatus: string
  /** For switches with several buttons: the button, and how it was pressed. */
  press?: readonly [button: string, kind: string]
  picture: SensorState['picture'] | 'button'
  isTriggered: boolean
  isAlarm: boolean
  /** False before its first report. */
  isKnown: boolean
}

/** The last press of a switch: "Shutters, pressed twice"; empty before the first one. */
function describeLastPress(thing: Thing, { key, outlet }: ZIGBEE_SCENE_SWITCH_PROTOCAL) {
  const kind = describePress(key)
  if (!kind || DeviceHelper.getDeviceChannelNumber(thing) === 1) return { txtStatus: kind }
  const button = nameButton(outlet, thing)
  return { txtStatus: describePress(key, button), press: [button, kind] as const }
}

/** Reads the state of a sensor or a button. */
export function getStatus(thing: Thing): Status {
  const button = stateOf(thing, ZIGBEE_SCENE_SWITCH_PROTOCAL)
  if (button) {
    const lastPress = describeLastPress(thing, button)
    return { ...lastPress, picture: 'button', isTriggered: Boolean(lastPress.txtStatus), isAlarm: false, isKnown: true }
  }
  const { words, picture, isAlarm = false }: SensorState = sensorStates[thing.template.sensor ?? 'motion']
  const hasNoticed = stateOf(thing, ZIGBEE_SENSOR_PROTOCOL)?.hasNoticed
  const isTriggered = hasNoticed === true
  const isKnown = hasNoticed !== undefined
  const txtStatus = I18n.t(isKnown ? words[isTriggered ? 0 : 1] : 'SENSOR_NO_REPORT')
  return { txtStatus, picture, isTriggered, isAlarm: isAlarm && isTriggered, isKnown }
}

/** The battery's charge in percent; undefined if it isn't known, as for a button that doesn't report it. */
export const getBattery = (thing: Thing): number | undefined =>
  stateOf(thing, ZIGBEE_SCENE_SWITCH_PROTOCAL)?.isSupportPowConfig === false ? undefined : thing.protocol.battery

/** When a sensor noticed something last, in milliseconds; undefined if it never has. */
export const getTrigTime = (thing: Thing): number | undefined => readMoment(thing.protocol.getReported('trigTime'))
/** When a sensor noticed something last, as text such as "08:05". */
export const getTrigClock = (thing: Thing): string => TimeUtil.getLastTime(getTrigTime(thing))
