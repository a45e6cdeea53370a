import {
  BlueToothPairStepFactory,
  getAdvertisedId,
  isDeviceId,
} from '../../../connectivity/pairing/BlueToothPairStepFactory'
import type { BleScanItem } from '../../../native/bluetooth'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import type { Product } from '../products'

const { QX_BLUE_PAIR_TYPE: nameMark } = BlueToothPairStepFactory

/** A device that was found over Bluetooth. */
export interface BluetoothDevice extends Product {
  name: string
  mac: string
  /** Missing for devices of other makers, which don't advertise it. */
  deviceid?: string
}
export const isAtHome = (deviceid?: string): boolean => Boolean(deviceid && ThingsStore.findDeviceEntityById(deviceid))
/** Whether the device is at home already and of a type that isn't offered a second time. */
export function isHidden({ deviceid }: BluetoothDevice): boolean {
  const thing = deviceid && ThingsStore.findDeviceEntityById(deviceid)
  return Boolean(thing && DeviceFunctionCreator.isSupportHiddenExistDeviceInBLEPair(thing))
}

/** The devices of a report whose names can be read. */
export function readReport(report: readonly (BleScanItem | null)[]): BluetoothDevice[] {
  return report.flatMap((item) => {
    const { name, mac } = item ?? {}
    if (!name) return []
    const deviceid = getAdvertisedId(name)
    // some write the mark before their id in another way
    const isUnreadable = name.includes(nameMark) && !deviceid && !isDeviceId(name.slice(nameMark.length + 1))
    return isUnreadable ? [] : [{ name, mac: mac ?? '', ...(deviceid && { deviceid }) }]
  })
}
