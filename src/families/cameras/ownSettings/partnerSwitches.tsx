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

const refused = 400

/** The partner's kit holds the settings of the camera that was opened last. */
export const readTold = ({ deviceid }: Thing): Params | undefined =>
  [DeviceHelper.ezvizCameraInfo, DeviceHelper.meariCameraInfo].find((info) => info?.['deviceid'] === deviceid)

/** The kit's calls change several values at once: the others are sent as the camera has them now. */
type Send = (camera: MEARI_CAMERA, value: number, now: Params) => Promise<unknown>
const watch: Send = ({ sn, isBell }, isOn, { pirLevel, alarmType }) =>
  Number(isBell) === 1
    ? Mearikit.setBellPirStatus(sn, isOn, pirLevel)
    : Mearikit.setCameraPirStatus(sn, isOn, pirLevel, alarmType)
const mirror: Send = ({ sn }, isOn) => Mearikit.setMirrorStatus(sn, isOn)

async function change(thing: Thing, key: string, value: number, send: Send): Promise<boolean> {
  const camera = stateOf(thing, MEARI_CAMERA)!
  try {
    const now = await cameraRead(() => Mearikit.getDeviceSettingParams(camera.sn))
    await cameraRead(() => send(camera, value, now))
    const told = DeviceHelper.meariCameraInfo
    if (told?.['deviceid'] === thing.deviceid) DeviceHelper.meariCameraInfo = { ...told, [key]: value }
    return true
  } catch {
    tellFailure(thing, { error: refused })
    return false
  }
}

const turns = (label: DeviceLabel, key: string, send: Send): SettingItem => ({
  section: 'device',
  label,
  when: (thing) => Boolean(stateOf(thing, MEARI_CAMERA)) && readTold(thing)?.[key] !== undefined,
  Row: observer(({ name, thing }: SettingRowProps) => (
    <Row
      name={name}
      on={Number(readTold(thing)?.[key]) === 1}
      onToggle={(isOn) => change(thing, key, Number(isOn), send)}
      {...(send === watch && ownersOnly(thing))}
    />
  )),
})

export const partnerSwitches: readonly SettingItem[] = [
  turns('PARTNER_CAMERA_MOTION', 'pirEnable', watch),
  turns('PARTNER_CAMERA_MIRROR', 'mirrorEnable', mirror),
]
