import type { ScreenNavigation } from '../../core/module'
import { LogUtil } from '../../core/log/LogUtil'
import { Permission } from '../../native/permissions'
import { phone } from '../../native/phone'
import { PermissionManager } from '../../ui/permissions/PermissionManager'
import { PermissionUtils } from '../../ui/permissions/PermissionUtils'
import { LoadingUtil } from '../../ui/toasts/LoadingUtil'
import { toast } from '../../ui/toasts/ToastUtil'
import { DeviceHelper } from '../model/DeviceHelper'
import type { Thing } from '../model/Thing'

type Opener = (navigation: ScreenNavigation, thing: Thing) => boolean
const openers: Opener[] = []

/**
 * Adds a way to open things that have no page of their own type, such as those of plug-ins. It returns true if it opened the
 * thing.
 */
export const addOpener = (opener: Opener): void => void openers.push(opener)

/** The types (`uiid`) of partners' cameras. */
const cameraTypes = { ezviz: 35, iosSameAsEzviz: 62, meari: 87 }

/** Asks for the phone's permissions that partner cameras need; false if the user refuses. */
async function mayUseCamera({ uiid }: Thing): Promise<boolean> {
  if (!Object.values(cameraTypes).includes(uiid)) return true
  const { android, ios } = Permission
  if (phone.isAndroid) {
    const storage = await PermissionManager.getReadStoragePermission()
    return PermissionUtils.checkPermissions([android.CAMERA, android.RECORD_AUDIO, ...storage])
  }
  return uiid === cameraTypes.meari || PermissionUtils.checkPermissions([ios.MICROPHONE, ios.PHOTO_LIBRARY])
}

/** Opens a thing's page. For partner cameras it first asks for the phone's permissions, and reads the camera's record. */
export async function _getCameraPermissions(navigation: ScreenNavigation, thing: Thing): Promise<void> {
  if (!(await mayUseCamera(thing))) return toast('LEAK_PERMISSION')
  const { cameraType } = thing.template
  if (!cameraType) return DeviceHelper._intentDetailScreen(navigation, thing)
  const { ezVedioSerial: deviceSerial, ezToken: token, sn = '' } = thing.protocol
  try {
    const record = { deviceid: thing.deviceid, deviceSerial, token, sn }
    const info = await DeviceHelper.getCameraInfo(cameraType, record)
    if (thing.uiid === cameraTypes.ezviz) LoadingUtil.hiddenLoading()
    await DeviceHelper._intentDetailScreen(navigation, thing, info ?? record)
  } catch (error) {
    LogUtil.error('openThing ', thing.deviceid, ' ', (error as Error).name)
  }
}

/** Opens a thing that was touched in a list. Completes when its page is there. */
export function openThing(navigation: ScreenNavigation, thing: Thing): Promise<void> | undefined {
  if (thing.template.open?.(navigation, thing) || openers.some((open) => open(navigation, thing))) return undefined
  return _getCameraPermissions(navigation, thing)
}
