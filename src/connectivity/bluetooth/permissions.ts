import { BLEReactModule } from '../../native/bluetooth'
import { AndroidReactModule } from '../../native/general'
import { Permission, PermissionsModule } from '../../native/permissions'
import { phone } from '../../native/phone'
import { answerOf } from '../../native/registry'

const isGranted = (answer: string): boolean => answer === 'granted'

/** Asks the user if need be; iPhones ask by themselves. */
export const grantBlePermission = async (): Promise<boolean> =>
  phone.isAndroid ? answerOf((callback) => AndroidReactModule.getBlePermission(callback)) : true

export const checkHasOpenBlueTooth = (): Promise<boolean> =>
  phone.isAndroid
    ? answerOf((callback) => AndroidReactModule.getBLEOpenStatus(callback))
    : answerOf((callback) => BLEReactModule.openBlueTooth(callback))

const getNeeded = () => {
  const { android, ios } = Permission
  return phone.isAndroid ? [android.ACCESS_FINE_LOCATION] : [ios.LOCATION_WHEN_IN_USE, ios.BLUETOOTH_PERIPHERAL]
}
/** Doesn't ask the user. */
export const hasScanPermission = async (): Promise<boolean> =>
  Object.values(await PermissionsModule.checkMultiple<string>(getNeeded())).every(isGranted)

/** The devices nearby tell where the phone is, so the systems want the location allowed, too. */
export async function checkScanPermission(): Promise<boolean> {
  if (await hasScanPermission()) return true
  return Object.values(await PermissionsModule.requestMultiple<string>(getNeeded())).every(isGranted)
}
