import {
  BlueToothPairStepFactory,
  getAdvertisedId,
  isDeviceId,
} from '../../../connectivity/pairing/BlueToothPairStepFactory'
import type { BleScanItem } from '../../../native/bluetooth'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import type { Product } from '../products'

const { QX_BLUE_PAIR_TYPE } = BlueToothPairStepFactory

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
    // some devices call themselves "qx-1000" instead of "qx_1000"
    const isUnreadable =
      name.includes(QX_BLUE_PAIR_TYPE) && !deviceid && !isDeviceId(name.slice(QX_BLUE_PAIR_TYPE.length + 1))
    return isUnreadable ? [] : [{ name, mac: mac ?? '', ...(deviceid && { deviceid }) }]
  })
}
