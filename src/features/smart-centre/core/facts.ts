import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { TemperatureUtil } from '../../../core/util/TemperatureUtil'
import { phone } from '../../../native/phone'
import { getDeviceSwitchInfo } from '../../../things/kits/channelSwitch/getDeviceSwitchInfo'
import { hasFreeChannels } from '../../../things/kits/channelSwitch/hasFreeChannels'
import { isFahrenheit, temperatureSign } from '../../../things/kits/readings/format'
import { neverReports } from '../../../things/cards/state'
import type { Thing } from '../../../things/model/Thing'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'

// What a device offers for the tab “Smart”. `types` are lists of device types in the cloud's configuration.

type Types = readonly number[]

/** Types for which the cloud's configuration decides whether they measure the air. All others do so if they have readings. */
const configuredTypes = [15, 181, 1770, 1771, 7001, 7014]

/** Whether a device measures the air, even if it has no reading now. */
export const isClimateSource = ({ uiid, groupThing, protocol }: Thing, types: Types): boolean =>
  !groupThing && Boolean(protocol.roomAir) && (types.includes(uiid) || !configuredTypes.includes(uiid))

interface ClimateData {
  temperatureUnit: '℃' | '℉'
  humidityUnit: '%'
  temperature?: string
  humidity?: string
}
/** A device's temperature and humidity as shown; null if it doesn't measure the air. */
export function parseDeviceTempAndHumiData(thing: Thing, types: Types): ClimateData | null {
  if (!isClimateSource(thing, types)) return null
  try {
    const { temperature, humidity } = thing.protocol.roomAir!
    const inF = isFahrenheit(thing)
    const shown = temperature && (inF ? TemperatureUtil.changeToTemperatureF(temperature) : temperature)
    return {
      temperatureUnit: temperatureSign(inF),
      humidityUnit: '%',
      ...(shown && { temperature: shown }),
      ...(humidity && { humidity }),
    }
  } catch (error) {
    LogUtil.error('parseDeviceTempAndHumiData error: ', nameFailure(error))
    return null
  }
}

export const CameraType = { WebRTC: 'WebRTC', P2P: 'P2P' } as const
export type CameraType = (typeof CameraType)[keyof typeof CameraType]

/** How this phone gets a camera's picture. */
export function getCameraInfo(thing: Thing): { supported: boolean; cameraType?: CameraType } {
  if (thing.uiid === 87) return { supported: true, cameraType: CameraType.P2P }
  if (thing.uiid !== 65) return { supported: false }
  const isWebRTC = DeviceFunctionCreator.isSupportWebrtcConnection(thing)
  return { supported: phone.isAndroid || !isWebRTC, cameraType: isWebRTC ? CameraType.WebRTC : CameraType.P2P }
}

/**
 * Whether the device's type is in the list and the cloud can switch it. It can't if the device only takes commands from
 * nearby, or drives a motor.
 */
export const isSwitchable = (thing: Thing, types: Types): boolean =>
  !thing.groupThing &&
  types.includes(thing.uiid) &&
  !neverReports(thing) &&
  hasFreeChannels(thing) &&
  Boolean(getDeviceSwitchInfo(thing))
