import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import { opens } from '../../../things/settings/rows'
import type { SettingItem } from '../../../things/settings/SettingItem'
import { FUNCTION_TYPE, hasFeature } from '../../../things/templates/DeviceFunctionCreator'
import { FirmWareFunctionConfig } from '../../../things/templates/FirmWareFunctionConfig'
import { noticesOf } from './notices'

const thermoSwitch = 15
/** Whether the device's type has a page of its own for notices, as sensors do. */
function hasOwnNotices({ uiid, template: { settingTemplate } }: Thing): boolean {
  const { isSupportDoorMagneticPush, isSupportDoorSensorPush, isSupportWifiMotionPush, customNotify } = settingTemplate
  return Boolean(
    uiid === thermoSwitch ||
    customNotify ||
    isSupportDoorMagneticPush ||
    isSupportDoorSensorPush ||
    isSupportWifiMotionPush,
  )
}
const canNotify = (thing: Thing): boolean =>
  hasFeature(thing, FUNCTION_TYPE.PUSH_NOTIFY) || FirmWareFunctionConfig.getDevicePushNotify(thing.deviceid)

/** "Off" while no event of the device brings a notice: a smoke alarm is silent on the phone then. */
function describeNotices(thing: Thing): string {
  const { opsNotify, powerConsumptionNotify, overThresholdNotify } = noticesOf(thing).getKnown()
  return I18n.t(opsNotify || powerConsumptionNotify || overThresholdNotify ? 'ON' : 'OFF')
}

export const noticeRow: SettingItem = {
  section: 'device',
  label: 'PUSH_NOTIFICATION',
  // each member of a home chooses their own notices
  when: (thing) => !thing.groupThing && canNotify(thing) && !hasOwnNotices(thing),
  ...opens('PushNotificationScreen', { value: describeNotices }),
}
