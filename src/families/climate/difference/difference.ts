import { readNumber } from '../../../core/util/outside'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { SceneStore } from '../../../things/scenes/SceneStore'

export type DifferenceType = 'temperatureDifference' | 'humidityDifference'

/** A condition: how far a device's reading must differ from another device's. */
export interface Difference {
  /** At least, or at most. */
  sign: '>=' | '<='
  /** Degrees Celsius, or percent; below zero it is colder or drier than the other. */
  value: number
  /** The other device; it may belong to another home of the user. */
  deviceid: string
}

/** The only types that the cloud can compare with. */
const measuringSwitches = [15, 181]
const measuringSensors = [1770]
/** Whether a condition can compare another device's reading with this device's. */
export const canBeReference = ({ uiid }: Pick<Thing, 'uiid'>): boolean =>
  [...measuringSwitches, ...measuringSensors].includes(uiid)

/** Devices that can serve as reference. A switch needs a probe that gives this reading; 0 is a reading. */
export function filerDevice(devices: readonly Thing[], own: Thing, type: DifferenceType): Thing[] {
  const key = type === 'temperatureDifference' ? 'currentTemperature' : 'currentHumidity'
  return devices.filter((device) => {
    if (device.groupThing || device.deviceid === own.deviceid || !canBeReference(device)) return false
    return measuringSensors.includes(device.uiid) || readNumber(device.protocol?.[key]) !== undefined
  })
}

/** Keeps the devices of another home, so that conditions can name them. */
export const rememberDevices = (devices: readonly Thing[]): void => {
  const others = (SceneStore.allFamilyListData as Thing[]).filter(
    ({ deviceid }) => !devices.some((device) => device.deviceid === deviceid),
  )
  SceneStore.allFamilyListData = [...others, ...devices]
}

/** A device of this home, or one of another home that a page of this app has read. */
export const findReference = (deviceid: string): Thing | undefined =>
  ThingsStore.findDeviceEntityById(deviceid) ??
  (SceneStore.allFamilyListData as Thing[]).find((thing) => thing.deviceid === deviceid)

/** Rounds to whole numbers, but keeps halves in degrees Celsius. */
export const _getShowValue = (value: number, unit: string): number =>
  unit === '℉' || value % 0.5 ? Math.round(value) + 0 : value
/** Degrees Fahrenheit per degree Celsius; a difference needs no offset. */
export const perDegree = 1.8
