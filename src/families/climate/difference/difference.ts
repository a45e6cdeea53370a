import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { readNumber } from '../../../core/util/outside'
import { toDevices } from '../../../things/model/toDevices'
import { homeStore } from '../../../things/model/HomeStore'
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

/** The cloud compares these alone, whatever else measures the air. */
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

export const rememberDevices = (devices: readonly Thing[]): void => {
  const others = (SceneStore.allFamilyListData as Thing[]).filter(
    ({ deviceid }) => !devices.some((device) => device.deviceid === deviceid),
  )
  SceneStore.allFamilyListData = [...others, ...devices]
}

/** Until when a device isn't looked for again, for each user. */
const lookedFor = new Map<string, number>()
const minute = 60_000

/** Reads the user's other homes until one has the device; quietly, as nobody has asked for it. */
async function lookFor(deviceid: string): Promise<void> {
  const { apikey } = currentUserStore
  const name = `${apikey} ${deviceid}`
  if ((lookedFor.get(name) ?? 0) > Date.now()) return
  lookedFor.set(name, Infinity)
  for (const { id } of homeStore.ownHomeList.filter((home) => home.id !== homeStore.currentHome.id)) {
    const items = await HomeHttp.httpReadTheHomeThingList({ familyid: id! })
    if (apikey !== currentUserStore.apikey) return
    if (!items) return void lookedFor.set(name, Date.now() + minute)
    const item = items.find((one) => one.itemData['deviceid'] === deviceid)
    if (item) return rememberDevices(await toDevices([item]))
  }
}

/** A device of this home, or of another one of the user's. One that isn't known yet is looked for. */
export function findReference(deviceid: string): Thing | undefined {
  const known =
    ThingsStore.findDeviceEntityById(deviceid) ??
    (SceneStore.allFamilyListData as Thing[]).find((thing) => thing.deviceid === deviceid)
  if (!known && deviceid && ThingsStore.isWhole) void lookFor(deviceid)
  return known
}

/** Halves as they are, all else as whole numbers; Fahrenheit has no halves. */
export const _getShowValue = (value: number, unit: string): number =>
  unit === '℉' || value % 0.5 ? Math.round(value) + 0 : value
/** A difference has no zero point of its own. */
export const perDegree = 1.8
