import { I18n } from '../../../core/texts/I18n'
import { TimeUtil } from '../../../core/util/TimeUtil'
import { getPress, type SensorState, sensorStates } from '../../../things/kits/readings/states'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { ZIGBEE_SCENE_SWITCH_PROTOCAL, ZIGBEE_SENSOR_PROTOCOL } from './protocol'

export interface Status {
  txtStatus: string
  picture: SensorState['picture'] | 'button'
  isTriggered: boolean
  isAlarm: boolean
}

/** "Channel 2 Press twice"; nothing before the first press. */
function describePress(thing: Thing, { key, outlet }: ZIGBEE_SCENE_SWITCH_PROTOCAL): string {
  const press = getPress(key)
  if (!press) return ''
  const channel = DeviceHelper.getDeviceChannelNumber(thing) > 1 ? `${I18n.t('CHANNEL')}${Number(outlet) + 1} ` : ''
  return channel + I18n.t(press)
}

/** What a sensor or a button says, for its line, its page and whoever else asks. */
export function getStatus(thing: Thing): Status {
  const button = stateOf(thing, ZIGBEE_SCENE_SWITCH_PROTOCAL)
  if (button) {
    const txtStatus = describePress(thing, button)
    return { txtStatus, picture: 'button', isTriggered: Boolean(txtStatus), isAlarm: false }
  }
  const { words, picture, isAlarm = false }: SensorState = sensorStates[thing.template.sensor ?? 'motion']
  const isTriggered = Boolean(stateOf(thing, ZIGBEE_SENSOR_PROTOCOL)?.isOn())
  return { txtStatus: I18n.t(words[isTriggered ? 0 : 1]), picture, isTriggered, isAlarm: isAlarm && isTriggered }
}

/** In milliseconds; NaN or 0 for a sensor that hasn't noticed anything yet. */
export const getTrigTime = (thing: Thing): number => Number(thing.protocol['trigTime'])
export const getTrigClock = (thing: Thing): string => TimeUtil.getTimeFromDate(getTrigTime(thing)).time
