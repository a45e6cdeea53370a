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

/** For things that don't open by their template, such as those of plug-ins; true when it has opened the thing. */
export const addOpener = (opener: Opener): void => void openers.push(opener)

const cameras = { ezviz: 35, iosSameAsEzviz: 62, meari: 87 }

async function mayUseCamera({ uiid }: Thing): Promise<boolean> {
  if (!Object.values(cameras).includes(uiid)) return true
  const { android, ios } = Permission
  if (phone.isAndroid) {
    const storage = await PermissionManager.getReadStoragePermission()
    return PermissionUtils.checkPermissions([android.CAMERA, android.RECORD_AUDIO, ...storage])
  }
  return uiid === cameras.meari || PermissionUtils.checkPermissions([ios.MICROPHONE, ios.PHOTO_LIBRARY])
}

/** Partner cameras need the phone's permissions, and a record of the camera from its own kit. */
export async function _getCameraPermissions(navigation: ScreenNavigation, thing: Thing): Promise<void> {
  if (!(await mayUseCamera(thing))) return toast('LEAK_PERMISSION')
  const { cameraType } = thing.template
  if (!cameraType) return DeviceHelper._intentDetailScreen(navigation, thing)
  const { ezVedioSerial: deviceSerial, ezToken: token, sn = '' } = thing.protocol
  try {
    const record = { deviceid: thing.deviceid, deviceSerial, token, sn }
    const info = await DeviceHelper.getCameraInfo(cameraType, record)
    if (thing.uiid === cameras.ezviz) LoadingUtil.hiddenLoading()
    await DeviceHelper._intentDetailScreen(navigation, thing, info ?? record)
  } catch (error) {
    LogUtil.error('openThing ', thing.deviceid, ' ', (error as Error).name)
  }
}

/** What a touch on a thing does, wherever it is listed. Completes when its page is there. */
export function openThing(navigation: ScreenNavigation, thing: Thing): Promise<void> | undefined {
  if (thing.template.open?.(navigation, thing) || openers.some((open) => open(navigation, thing))) return undefined
  return _getCameraPermissions(navigation, thing)
}
