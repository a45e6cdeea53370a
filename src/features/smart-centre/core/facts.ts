import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { TemperatureUtil } from '../../../core/util/TemperatureUtil'
import { readNumber } from '../../../core/util/outside'
import { phone } from '../../../native/phone'
import { hasFreeChannels } from '../../../things/kits/channelSwitch/hasFreeChannels'
import { temperatureSign } from '../../../things/kits/readings/format'
import { hearsOnly } from '../../../things/cards/state'
import type { Thing } from '../../../things/model/Thing'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import type { Params } from '../../../things/templates/template'

// Facts about one device. The lists of types come from the configuration, and are handed in.

type Types = readonly number[]

/** How a type writes its readings down. */
interface Probe {
  keys: readonly [temperature: string, humidity: string]
  /** What says that its temperatures are shown in Fahrenheit. */
  fahrenheit: readonly [key: string, value: unknown]
  /** In hundredths. */
  isFine?: boolean
}
const plain = ['currentTemperature', 'currentHumidity'] as const
const fine = { keys: ['temperature', 'humidity'], isFine: true } as const
const ofUser = ['unit', 'f'] as const
const ofDevice = ['tempUnit', 1] as const
const probes: Record<number, Probe> = {
  15: { keys: plain, fahrenheit: ofUser },
  181: { keys: plain, fahrenheit: ofDevice },
  1770: { ...fine, fahrenheit: ofUser },
  7001: { ...fine, fahrenheit: ofUser },
  7014: { ...fine, fahrenheit: ofDevice },
}

/** Whether a device measures the air, also while it has no reading. */
export const isClimateSource = ({ uiid, groupThing }: Thing, types: Types): boolean =>
  !groupThing && types.includes(uiid) && uiid in probes

interface ClimateData {
  temperatureUnit: '℃' | '℉'
  humidityUnit: '%'
  temperature?: string
  humidity?: string
}
/** What a device measures, as it is shown; nothing for one that measures no air. */
export function parseDeviceTempAndHumiData(thing: Thing, types: Types): ClimateData | null {
  if (!isClimateSource(thing, types)) return null
  try {
    const protocol: Params = thing.protocol
    const { keys, fahrenheit, isFine } = probes[thing.uiid]!
    const [temperature, humidity] = keys.map((key) => {
      const value = protocol[key]
      if (readNumber(value) === undefined) return undefined
      return isFine ? TemperatureUtil.getInt16Result(value) : String(value)
    })
    const [unitKey, sign] = fahrenheit
    const isFahrenheit = protocol[unitKey] === sign
    const shown = temperature && (isFahrenheit ? TemperatureUtil.changeToTemperatureF(temperature) : temperature)
    return {
      temperatureUnit: temperatureSign(isFahrenheit),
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

/** How a camera's picture reaches this phone. */
export function getCameraInfo(thing: Thing): { supported: boolean; cameraType?: CameraType } {
  if (thing.uiid === 87) return { supported: true, cameraType: CameraType.P2P }
  if (thing.uiid !== 65) return { supported: false }
  const isWebRTC = DeviceFunctionCreator.isSupportWebrtcConnection(thing)
  return { supported: phone.isAndroid || !isWebRTC, cameraType: isWebRTC ? CameraType.WebRTC : CameraType.P2P }
}

/** What switches a device: all of its channels, whatever they are now. Nothing for what can't be switched. */
export function getDeviceSwitchInfo(thing: Thing): { getParams(on: boolean): Params; api?: string } | undefined {
  const { protocol } = thing
  const size = DeviceHelper.getDeviceChannelNumber(thing)
  const api = protocol.getToggleApi?.()
  if (size > 1 && protocol.turnAll) return { getParams: (on) => protocol.turnAll!(on, size), api }
  if (!protocol.turnOn || !protocol.turnOff) return undefined
  return { getParams: (on) => (on ? protocol.turnOn!() : protocol.turnOff!()), api }
}

/**
 * Whether one of the lists names it and the cloud can switch it: some only listen to what is near, and some drive a motor in
 * place of lamps.
 */
export const isSwitchable = (thing: Thing, types: Types): boolean =>
  !thing.groupThing &&
  types.includes(thing.uiid) &&
  !hearsOnly(thing) &&
  hasFreeChannels(thing) &&
  Boolean(getDeviceSwitchInfo(thing))
