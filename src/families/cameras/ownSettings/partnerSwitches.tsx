import { observer } from 'mobx-react-lite'
import { Mearikit } from '../../../connectivity/cameras/Mearikit'
import { tellFailure } from '../../../things/command/tellFailure'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import type { DeviceLabel } from '../../../things/settings/deviceRows'
import type { SettingItem, SettingRowProps } from '../../../things/settings/SettingItem'
import type { Params } from '../../../things/templates/template'
import { Row } from '../../../ui/page/Row'
import { MEARI_CAMERA } from '../partner/types'
import { ownersOnly } from '../settings/ownersOnly'
import { cameraRead } from '../shared/cameraCalls'

/** The error code with which a failed change is shown. */
const refusedError = 400

/** The settings of a partner's camera, if it was opened last: the partner's software keeps no others. */
export const readPartnerSettings = ({ deviceid }: Thing): Params | undefined =>
  [DeviceHelper.ezvizCameraInfo, DeviceHelper.meariCameraInfo].find((info) => info?.['deviceid'] === deviceid)

/** Sends a setting to the camera. Some of the kit's calls also need the other settings, which `current` holds. */
type Send = (camera: MEARI_CAMERA, value: number, current: Params) => Promise<unknown>
const setMotionDetection: Send = ({ sn, isBell }, isOn, { pirLevel, alarmType }) =>
  Number(isBell) === 1
    ? Mearikit.setBellPirStatus(sn, isOn, pirLevel)
    : Mearikit.setCameraPirStatus(sn, isOn, pirLevel, alarmType)
const setMirror: Send = ({ sn }, isOn) => Mearikit.setMirrorStatus(sn, isOn)

/** Changes a setting. If that fails, tells the user and returns false. */
async function changeSetting(thing: Thing, key: string, value: number, send: Send): Promise<boolean> {
  const camera = stateOf(thing, MEARI_CAMERA)!
  try {
    const current = await cameraRead(() => Mearikit.getDeviceSettingParams(camera.sn))
    await cameraRead(() => send(camera, value, current))
    const known = DeviceHelper.meariCameraInfo
    if (known?.['deviceid'] === thing.deviceid) DeviceHelper.meariCameraInfo = { ...known, [key]: value }
    return true
  } catch {
    tellFailure(thing, { error: refusedError })
    return false
  }
}

/** The row of a setting that is on or off. */
const switchRow = (label: DeviceLabel, key: string, send: Send): SettingItem => ({
  section: 'device',
  label,
  when: (thing) => Boolean(stateOf(thing, MEARI_CAMERA)) && readPartnerSettings(thing)?.[key] !== undefined,
  Row: observer(({ name, thing }: SettingRowProps) => (
    <Row
      name={name}
      on={Number(readPartnerSettings(thing)?.[key]) === 1}
      onToggle={(isOn) => changeSetting(thing, key, Number(isOn), send)}
      {...(send === setMotionDetection && ownersOnly(thing))}
    />
  )),
})

export const partnerSwitches: readonly SettingItem[] = [
  switchRow('PARTNER_CAMERA_MOTION', 'pirEnable', setMotionDetection),
  switchRow('PARTNER_CAMERA_MIRROR', 'mirrorEnable', setMirror),
]
