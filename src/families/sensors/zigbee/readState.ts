import { I18n } from '../../../core/texts/I18n'
import { TimeUtil } from '../../../core/util/TimeUtil'
import { getPress, type SensorState, sensorStates } from '../../../things/kits/readings/states'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { ZIGBEE_SCENE_SWITCH_PROTOCAL, ZIGBEE_SENSOR_PROTOCOL } from './protocol'

export interface Status {
  txtStatus: string
  /** Of a switch with several: which button it was, and how it was pressed. */
  press?: readonly [button: string, kind: string]
  picture: SensorState['picture'] | 'button'
  isTriggered: boolean
  isAlarm: boolean
}

/** "Channel 2 Press twice"; nothing before the first press. */
function describePress(thing: Thing, { key, outlet }: ZIGBEE_SCENE_SWITCH_PROTOCAL) {
  const kind = getPress(key)
  if (!kind) return { txtStatus: '' }
  if (DeviceHelper.getDeviceChannelNumber(thing) === 1) return { txtStatus: I18n.t(kind) }
  const press = [`${I18n.t('CHANNEL')}${Number(outlet) + 1}`, I18n.t(kind)] as const
  return { txtStatus: press.join(' '), press }
}

/** What a sensor or a button says, for its line, its page and whoever else asks. */
export function getStatus(thing: Thing): Status {
  const button = stateOf(thing, ZIGBEE_SCENE_SWITCH_PROTOCAL)
  if (button) {
    const said = describePress(thing, button)
    return { ...said, picture: 'button', isTriggered: Boolean(said.txtStatus), isAlarm: false }
  }
  const { words, picture, isAlarm = false }: SensorState = sensorStates[thing.template.sensor ?? 'motion']
  const isTriggered = Boolean(stateOf(thing, ZIGBEE_SENSOR_PROTOCOL)?.isOn())
  return { txtStatus: I18n.t(words[isTriggered ? 0 : 1]), picture, isTriggered, isAlarm: isAlarm && isTriggered }
}

/** In milliseconds; NaN or 0 for a sensor that hasn't noticed anything yet. */
export const getTrigTime = (thing: Thing): number => Number(thing.protocol.getReported('trigTime'))
export const getTrigClock = (thing: Thing): string => TimeUtil.getTimeFromDate(getTrigTime(thing)).time
