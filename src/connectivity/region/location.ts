import { CommonUtils } from '../../core/util/CommonUtils'
import { Permission } from '../../native/permissions'
import { phone } from '../../native/phone'
import { PhoneModule } from '../../native/services'
import { PermissionUtils } from '../../ui/permissions/PermissionUtils'
import { getCityListByKeyWord } from './regionHttp'

export interface Position {
  latitude: number
  longitude: number
}
/** Whether this is a real position. 0, 0 stands for none. */
export const isPlace = (position?: Partial<Position> | null): position is Position =>
  Boolean(position?.latitude || position?.longitude)

/** The approximate position is enough for the city and the sun's hours. */
const getPermission = (): string =>
  phone.isAndroid ? Permission.android.ACCESS_COARSE_LOCATION : Permission.ios.LOCATION_WHEN_IN_USE

const refusedCode = -1
/** Time limit for finding the position, as a phone may never find it indoors. */
const searchTimeout = 10_000

/**
 * The phone's position. Asks for the permission with an explanation. Rejects with `code` -1 if that is refused
 * (`isSysRequest`: just now, in the system's prompt), and after ten seconds without a position.
 */
export async function getCurrentLocationWithSelfDialog(): Promise<Position> {
  const { hasAllPermissions, isSysRequest } = await PermissionUtils.checkPermissionsWithDialog([getPermission()], true)
  if (!hasAllPermissions)
    throw Object.assign(new Error('no access to the location'), { code: refusedCode, isSysRequest })
  const { latitude, longitude } = await CommonUtils.timeoutCall(() => PhoneModule.getPosition(), searchTimeout)
  return { latitude: Number(latitude) || 0, longitude: Number(longitude) || 0 }
}
/** Whether an error of `getCurrentLocationWithSelfDialog` means that the permission was refused. */
export const isLocationRefused = (error: unknown): boolean => (error as { code?: number })?.code === refusedCode

/** The phone's position, with the name of the place. */
export async function getCurrentLocation(): Promise<Position & { cityStr: string }> {
  const position = await getCurrentLocationWithSelfDialog()
  const city = await CommonUtils.timeoutCall(
    () => getCityListByKeyWord({ ...position, getCityStr: true }),
    searchTimeout,
  )
  return { ...position, cityStr: city.name }
}
