import { goAppSettings } from '../../../connectivity/pairing/locationDialog'
import { CameraFocusModule } from '../../../native/media'
import { Permission } from '../../../native/permissions'
import { phone } from '../../../native/phone'
import { LogUtil } from '../../../core/log/LogUtil'
import { I18n } from '../../../core/texts/I18n'
import { hexToRgb, rgb2Hsv, rgbToHex } from '../../../ui/colour/colour'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { PermissionUtils } from '../../../ui/permissions/PermissionUtils'
import { toast } from '../../../ui/toasts/ToastUtil'
import { playScene } from '../shared/playScene'
import { _saveRecentColor } from './colors'
import type { LIGHT_BELT_PROTOCOL } from './LIGHT_BELT_PROTOCOL'

/** Sends a colour to the LED strip. If that accepts it, this returns true and adds it to the recent colours. */
export async function changeLightColor(belt: LIGHT_BELT_PROTOCOL, hex: string): Promise<boolean> {
  const { thing } = belt
  const { r, g, b } = hexToRgb(hex)
  const isTaken = await playScene(thing, belt.getColorWheelParams({ colorR: r, colorG: g, colorB: b }))
  if (isTaken) void _saveRecentColor(thing.deviceid, { r, g, b })
  return isTaken
}

/** Below this a colour is nearly black, and the LED strip would seem to go off. */
const minValue = 0.2

/** Picks a colour with the phone's camera. */
export async function _onPressCameraPicker(choose: (hex: string) => void): Promise<void> {
  const { CAMERA } = phone.isAndroid ? Permission.android : Permission.ios
  if (!(await PermissionUtils.checkPermissions([CAMERA], true))) {
    const options = { title: I18n.t('LEAK_CAMERA_PERMISSION'), confirmText: I18n.t('GO_SETTING') }
    if (await DialogUtil.askWarnDialog({ ...options, cancelText: I18n.t('CANCEL') })) goAppSettings()
    return
  }
  // Closing the camera chooses nothing.
  const seen = await CameraFocusModule.launchCamera('').catch((error: Error) => {
    LogUtil.info('launchCamera ', error?.message)
  })
  if (!seen) return
  const { colorR: r, colorG: g, colorB: b } = seen
  if (rgb2Hsv({ r, g, b }).v < minValue) toast('MUSIC_GET_COLOR_ERROR')
  else choose(rgbToHex(r, g, b))
}
