import { hasRoute } from '../../../core/registry'
import type { Thing } from '../../../things/model/Thing'
import type { SettingItem } from '../../../things/settings/SettingItem'
import { FirmWareFunctionConfig } from '../../../things/templates/FirmWareFunctionConfig'
import { Row } from '../../../ui/page/Row'

function isOffered(thing: Thing): boolean {
  const { protocol, template, deviceid } = thing
  const isRefused = typeof protocol['supportSelfLock'] === 'function' && !protocol['supportSelfLock']()
  const hasPage = hasRoute(template.settingTemplate.deviceInnerLockScreen ?? '')
  return hasPage && !isRefused && thing.belongToCurrentUser() && FirmWareFunctionConfig.getDeviceInnerLock(deviceid)
}

export const lockRow: SettingItem = {
  section: 'device',
  at: 120,
  label: 'SELF_LOCK_TITLE',
  when: isOffered,
  Row: ({ name, thing, navigation }) => {
    const { deviceid, template } = thing
    return (
      <Row name={name} onPress={() => navigation.push(template.settingTemplate.deviceInnerLockScreen!, { deviceid })} />
    )
  },
}
