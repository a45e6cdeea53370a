import { BLEReactModule } from '../../native/bluetooth'
import { AndroidReactModule } from '../../native/general'
import { getLocationPermissions, Permission, PermissionsModule } from '../../native/permissions'
import { phone } from '../../native/phone'
import { answerOf } from '../../native/registry'

const isGranted = (answer: string): boolean => answer === 'granted'

/** Asks for the Bluetooth permission if need be. iPhones ask by themselves. */
export const grantBlePermission = async (): Promise<boolean> =>
  phone.isAndroid ? answerOf((callback) => AndroidReactModule.getBlePermission(callback)) : true

/** Whether Bluetooth is switched on. */
export const checkHasOpenBlueTooth = (): Promise<boolean> =>
  phone.isAndroid
    ? answerOf((callback) => AndroidReactModule.getBLEOpenStatus(callback))
    : answerOf((callback) => BLEReactModule.openBlueTooth(callback))

const getScanPermissions = () => [
  ...getLocationPermissions(),
  ...(phone.isIOS ? [Permission.ios.BLUETOOTH_PERIPHERAL] : []),
]
/** Whether the phone may search for devices. Doesn't ask the user. */
export const hasScanPermission = async (): Promise<boolean> =>
  Object.values(await PermissionsModule.checkMultiple(getScanPermissions())).every(isGranted)

/** Asks for what a search needs if need be. That includes the location, as nearby devices reveal it. */
export async function checkScanPermission(): Promise<boolean> {
  if (await hasScanPermission()) return true
  return Object.values(await PermissionsModule.requestMultiple(getScanPermissions())).every(isGranted)
}
