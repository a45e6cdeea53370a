import {
  BlueToothPairStepFactory,
  getAdvertisedId,
  isDeviceId,
} from '../../../connectivity/pairing/BlueToothPairStepFactory'
import type { BleScanItem } from '../../../native/bluetooth'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import type { Product, Products } from './Products'

const { QX_BLUE_PAIR_TYPE: makers } = BlueToothPairStepFactory

export interface Heard extends Product {
  name: string
  mac: string
  /** The maker's own devices tell it. */
  deviceid?: string
}
export const isAtHome = (deviceid?: string): boolean => Boolean(deviceid && ThingsStore.findDeviceEntityById(deviceid))
/** Some kinds aren't offered a second time. */
export function isHidden({ deviceid }: Heard): boolean {
  const thing = deviceid && ThingsStore.findDeviceEntityById(deviceid)
  return Boolean(thing && DeviceFunctionCreator.isSupportHiddenExistDeviceInBLEPair(thing))
}

/** Each report holds all that were found so far; this is what `isListed` doesn't know. A device without a name says nothing. */
export function readReport(
  report: readonly (BleScanItem | null)[],
  products: Products,
  isListed: (one: Heard) => boolean,
): Heard[] {
  return report.flatMap((item) => {
    const { name, mac } = item ?? {}
    if (!name) return []
    const deviceid = getAdvertisedId(name)
    // some write the mark before their id in another way
    const isUnreadable = name.includes(makers) && !deviceid && !isDeviceId(name.slice(makers.length + 1))
    const heard = { name, mac: mac ?? '', ...products.get(deviceid), ...(deviceid && { deviceid }) }
    return isUnreadable || isListed(heard) ? [] : [heard]
  })
}
