import { hasRoute } from '../../../core/registry'
import { hasFreeChannels } from '../../../things/kits/channelSwitch/hasFreeChannels'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import type { SettingItem } from '../../../things/settings/SettingItem'
import { FirmWareFunctionConfig } from '../../../things/templates/FirmWareFunctionConfig'
import { Row } from '../../../ui/page/Row'
import { isLocked } from './locks'

/** Whether a device has several channels that can be switched one by one, or a lock that can be turned off. */
const isLockable = (thing: Thing) =>
  (DeviceHelper.getDeviceChannelNumber(thing) > 1 && hasFreeChannels(thing)) || isLocked(thing)

/** Whether the device's settings have the row for locks. */
function isOffered(thing: Thing): boolean {
  const { protocol, template, deviceid } = thing
  const isRefused = typeof protocol.supportSelfLock === 'function' && !protocol.supportSelfLock()
  const hasPage = hasRoute(template.settingTemplate.deviceInnerLockScreen ?? '')
  return hasPage && isLockable(thing) && !isRefused && FirmWareFunctionConfig.getDeviceInnerLock(deviceid)
}

export const lockRow: SettingItem = {
  section: 'device',
  label: 'SELF_LOCK_TITLE',
  when: isOffered,
  Row: ({ name, thing, navigation }) => {
    const { deviceid, template } = thing
    return (
      <Row name={name} onPress={() => navigation.push(template.settingTemplate.deviceInnerLockScreen!, { deviceid })} />
    )
  },
}
