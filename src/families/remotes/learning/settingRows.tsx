import { observer } from 'mobx-react-lite'
import { I18n } from '../../../core/texts/I18n'
import { fireWareEntityStore, isUpdating } from '../../../things/firmware/fireWareEntityStore'
import { REMOTE_SUB_DEVICES_BRIDGE_PROTOCOL } from '../../../things/kits/REMOTE_SUB_DEVICES_BRIDGE_PROTOCOL'
import { isOwners } from '../../../things/settings/deviceRows'
import { toast } from '../../../ui/toasts/ToastUtil'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { opens } from '../../../things/settings/rows'
import type { SettingItem, SettingRowProps } from '../../../things/settings/SettingItem'
import { checkClickOTAInvalidity } from '../../../things/settings/updateFirmware'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Row } from '../../../ui/page/Row'
import { getRemoteLimit } from './Learning'
import { findRemoteSubDevices, maxRemoteSubDevices } from './subDevices'

const listScreen = 'RemoteControlScreen'
/**
 * The route and params of the page that lists a device's remotes. Some devices with several channels have another page
 * before it, on which the user chooses the channel.
 */
function findRemotesPage(thing: Thing): [route: string, params: object] {
  const { settingTemplate, device } = thing.template
  const { remoteScreen = listScreen } = settingTemplate
  return remoteScreen !== listScreen && device.size === 1
    ? [listScreen, { thing, outlet: 0 }]
    : [remoteScreen, { thing }]
}

/** Says that the device needs newer firmware for such remotes, and offers the update. */
const askToUpdate = (thing: Thing) =>
  DialogUtil.createNormalDialog({
    title: I18n.t('REMOTE_NEW_VERSION_UPGRADE_TITLE'),
    desc: I18n.t('REMOTE_NEW_VERSION_UPGRADE_DESC'),
    cancelText: I18n.t('cancel'),
    confirmText: I18n.t('DEVICE_OTA_IMMEDIATELY'),
    confirmCallBack() {
      if (isUpdating(fireWareEntityStore.getFirmEntity(thing.deviceid))) toast('deviceupdate')
      else if (checkClickOTAInvalidity(thing)) void fireWareEntityStore.startOta(thing)
    },
  })

/** The number of learned remotes. Opens their list. */
const RemotesRow = observer(({ name, thing, navigation }: SettingRowProps) => (
  <Row
    name={name}
    value={`${thing.protocol.remotesLength}/${getRemoteLimit(thing)}`}
    onPress={() => navigation.push(...findRemotesPage(thing))}
  />
))
/** The number of remotes that joined as devices of their own. Opens their list. */
const SubDevicesRow = observer(({ name, thing, navigation }: SettingRowProps) => (
  <Row
    name={name}
    value={`${findRemoteSubDevices(thing).length}/${maxRemoteSubDevices}`}
    onPress={() =>
      DeviceFunctionCreator.isSupportRemindUpgradeFirm(thing)
        ? askToUpdate(thing)
        : navigation.push('RemoteSubDeviceScreen', { thing, name })
    }
  />
))

const isOwn = (thing: Thing) => !thing.groupThing && isOwners(thing)

export default [
  {
    section: 'device',
    label: 'REMOTE_CONTROLS',
    route: listScreen,
    when: (thing) => isOwn(thing) && Boolean(thing.template.settingTemplate.remoteScreen),
    Row: RemotesRow,
  },
  {
    section: 'device',
    label: 'REMOTE_SUB_DEVICES',
    when: (thing) => isOwn(thing) && Boolean(stateOf(thing, REMOTE_SUB_DEVICES_BRIDGE_PROTOCOL)),
    Row: SubDevicesRow,
  },
  // for gateways: the devices to which the gateway sends commands by Bluetooth
  {
    section: 'device',
    label: 'GATEWAY_CALLS',
    when: (thing) => isOwn(thing) && DeviceFunctionCreator.isSupportShareDeviceSelfSelectSubDevice(thing),
    ...opens('AddSubDeviceScreen'),
  },
] satisfies SettingItem[]
