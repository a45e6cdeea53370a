/*
 * Adds the camera-specific rows to a device's settings page: night vision, the low light switch,
 * the low battery notification, and the rows of a partner's camera. Each entry's `when` decides
 * from the thing's protocol state or template whether its row appears, and the rest of the entry
 * says how the row reads and changes its value. Several readers take their state for granted with
 * `!`, so a `when` must stay at least as strict as the code beside it.
 */
import { Mearikit } from '../../../connectivity/cameras/Mearikit'
import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { notifies, opens, shows, switches } from '../../../things/settings/rows'
import type { SettingItem, SettingRowProps } from '../../../things/settings/SettingItem'
import { checkUIIDTemplate, FUNCTION_TYPE } from '../../../things/templates/DeviceFunctionCreator'
import { Row } from '../../../ui/page/Row'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { toast } from '../../../ui/toasts/ToastUtil'
import { IOT_CAMERA_PROTOCOL } from '../p2p/protocol'
import { MEARI_CAMERA } from '../partner/types'
import { cameraRead } from '../shared/cameraCalls'
import { PHONE_CAMERA_PROTOCOL } from '../webrtc/protocols'
import { readNightVision, visionModes } from './nightVision'
import { partnerSwitches, readPartnerSettings } from './partnerSwitches'

/** Opens the lock that holds a doorbell's battery. */
async function releaseBattery(sn: string): Promise<void> {
  // Not awaited, so the call to the camera starts at once.
  void LoadingUtil.loading()
  // Success and failure both become a boolean, so the loading sign is hidden either way and no
  // rejection escapes to the caller, which ignores the promise.
  const isOpen = await cameraRead(() => Mearikit.closeBatteryLock(sn)).then(
    () => true,
    () => false,
  )
  LoadingUtil.hiddenLoading()
  toast(isOpen ? 'OPEN_BATTERY_LOCK_SUCCESS' : 'OPEN_BATTERY_LOCK_FAILED')
}
const BatteryLockRow = ({ name, thing }: SettingRowProps) => (
  <Row name={name} arrow={false} onPress={() => void releaseBattery(stateOf(thing, MEARI_CAMERA)!.sn)} />
)

const getPhoneCamera = (thing: Thing) => stateOf(thing, PHONE_CAMERA_PROTOCOL)

export default [
  {
    section: 'device',
    label: 'INFRARED_NIGHT_VISION_MODE',
    // Without a `did` the row stays hidden.
    when: (thing) => Boolean(stateOf(thing, IOT_CAMERA_PROTOCOL)?.did),
    ...opens('IOTCameraInfraredSettingScreen', {
      // The search can't come up empty: `readNightVision` returns a listed id or 0, and 0 is
      // listed.
      value: (thing) => I18n.t(visionModes.find(({ id }) => id === readNightVision(thing))!.name),
    }),
  },
  {
    section: 'device',
    label: 'AUTO_LOW_LIGHT_FILTER',
    when: (thing) => checkUIIDTemplate(thing, FUNCTION_TYPE.CAMERA_AUTO_LOW_LIGHT) && Boolean(getPhoneCamera(thing)),
    ...switches({
      isOn: (thing) => Boolean(getPhoneCamera(thing)?.isAutoLowLight),
      // The switch's new value is ignored here; the camera's state builds the params by itself.
      toParams: (_, thing) => getPhoneCamera(thing)!.getAutoLowLightParams(),
      description: 'AUTO_LOW_LIGHT_NOTE',
      byQueue: true,
    }),
  },
  {
    section: 'device',
    label: 'LOW_BATTERY_PUSH',
    when: ({ template }) => Boolean(template.settingTemplate.lowBatteryPush),
    ...notifies(() => 'lowBatteryNotify'),
  },
  ...partnerSwitches,
  {
    section: 'device',
    label: 'PARTNER_CAMERA_ENCRYPTED', // only the partner's own app changes it
    // Only a missing value hides the row; a 0 still shows it, as OFF.
    when: (thing) => readPartnerSettings(thing)?.['isEncrypt'] !== undefined,
    ...shows((thing) => I18n.t(Number(readPartnerSettings(thing)?.['isEncrypt']) === 1 ? 'ON' : 'OFF')),
  },
  {
    section: 'device',
    label: 'OPEN_BATTERY_LOCK',
    // Without the state this compares NaN with 1, which hides the row and so protects the `!` in
    // `BatteryLockRow`.
    when: (thing) => Number(stateOf(thing, MEARI_CAMERA)?.isBell) === 1,
    Row: BatteryLockRow,
  },
] satisfies SettingItem[]
