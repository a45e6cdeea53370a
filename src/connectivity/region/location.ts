import { CommonUtils } from '../../core/util/CommonUtils'
import { getLocation } from '../../native/permissions'
import { PhoneModule } from '../../native/services'
import { PermissionUtils } from '../../ui/permissions/PermissionUtils'
import { getCityListByKeyWord } from './regionHttp'

export interface Position {
  latitude: number
  longitude: number
}
/** Both at 0 stand for no position at all. */
export const isPlace = (position?: Partial<Position> | null): position is Position =>
  Boolean(position?.latitude || position?.longitude)

const refused = -1
/** Indoors a phone may never find its place. */
const longestSearch = 10_000

/**
 * Where the phone is. An explanation stands beside the system's question. Without the permission it rejects with `code` -1,
 * and `isSysRequest` when the system has just asked; without a position it rejects after ten seconds.
 */
export async function getCurrentLocationWithSelfDialog(): Promise<Position> {
  const { hasAllPermissions, isSysRequest } = await PermissionUtils.checkPermissionsWithDialog(
    getLocation(),
    true,
  ).finally(() => PermissionUtils.hidePermissionSelfDialog())
  if (!hasAllPermissions) throw Object.assign(new Error('no access to the location'), { code: refused, isSysRequest })
  const { latitude, longitude } = await CommonUtils.timeoutCall(() => PhoneModule.getPosition(), longestSearch)
  return { latitude: Number(latitude) || 0, longitude: Number(longitude) || 0 }
}
export const isLocationRefused = (error: unknown): boolean => (error as { code?: number })?.code === refused

/** The same, with the name of the place. */
export async function getCurrentLocation(): Promise<Position & { cityStr: string }> {
  const position = await getCurrentLocationWithSelfDialog()
  const city = await CommonUtils.timeoutCall(
    () => getCityListByKeyWord({ ...position, getCityStr: true }),
    longestSearch,
  )
  return { ...position, cityStr: city.name }
}
