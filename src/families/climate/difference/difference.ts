import { readNumber } from '../../../things/kits/readings/format'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { SceneStore } from '../../../things/scenes/SceneStore'

export type DifferenceType = 'temperatureDifference' | 'humidityDifference'

/** What a device's own reading has to be beside another's. */
export interface Difference {
  /** At least, or at most. */
  sign: '>=' | '<='
  /** Degrees Celsius, or percent; below zero it is colder or drier than the other. */
  value: number
  /** The other device; it may stand in another home of the user's. */
  deviceid: string
}

const measuringSwitches = [15, 181]
const measuringSensors = [1770]
export const canBeReference = ({ uiid }: Pick<Thing, 'uiid'>): boolean =>
  [...measuringSwitches, ...measuringSensors].includes(uiid)

/** Devices that a reading can be compared with. A switch needs a probe that gives it; 0 is a reading. */
export function filerDevice(devices: readonly Thing[], own: Thing, type: DifferenceType): Thing[] {
  const key = type === 'temperatureDifference' ? 'currentTemperature' : 'currentHumidity'
  return devices.filter((device) => {
    if (device.groupThing || device.deviceid === own.deviceid || !canBeReference(device)) return false
    return measuringSensors.includes(device.uiid) || readNumber(device.protocol?.[key]) !== undefined
  })
}

/** A device of this home, or one that was seen when it was chosen. */
export const findReference = (deviceid: string): Thing | undefined =>
  ThingsStore.findDeviceEntityById(deviceid) ??
  (SceneStore.allFamilyListData as Thing[]).find((thing) => thing.deviceid === deviceid)

export const rememberDevices = (devices: readonly Thing[]): void => {
  const others = (SceneStore.allFamilyListData as Thing[]).filter(
    ({ deviceid }) => !devices.some((device) => device.deviceid === deviceid),
  )
  SceneStore.allFamilyListData = [...others, ...devices]
}
