import { observer } from 'mobx-react-lite'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../../core/storage/StorageKeys'
import { I18n } from '../../../core/texts/I18n'
import { BASIC_W6_PROTOCOL } from '../../../families/switches/wallSwitch/protocol'
import { hasFreeChannels } from '../../../things/kits/channelSwitch/hasFreeChannels'
import { MULTIPLE_CHANNEL_PROTOCOL } from '../../../things/kits/channelSwitch/MULTIPLE_CHANNEL_PROTOCOL'
import { hasAllOnOff } from '../../../things/kits/switchDetail/allOnOff'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import type { HasOwnSettings } from '../../../things/protocol/abilities'
import { stateOf } from '../../../things/protocol/stateOf'
import { quietOptions, sendSetting } from '../../../things/settings/sendSetting'
import type { SettingItem, SettingRowProps } from '../../../things/settings/SettingItem'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Row } from '../../../ui/page/Row'
import { keepOnPhone } from '../../../ui/toasts/keepOnPhone'

const hasOperation = (operation: keyof HasOwnSettings) => (thing: Thing) => Boolean(thing.protocol[operation])

/** Whether the device's page has "All on" or "All off". Scene switches, motors, fans with a lamp and plug-ins don't. */
const canHideAllOnOff = (thing: Thing): boolean =>
  DeviceHelper.getDeviceChannelNumber(thing) > 1 &&
  Boolean(stateOf(thing, MULTIPLE_CHANNEL_PROTOCOL)) &&
  !thing.protocol.isOneFan &&
  !thing.isDynamicDevice &&
  hasFreeChannels(thing) &&
  (hasAllOnOff(thing) || Boolean(stateOf(thing, BASIC_W6_PROTOCOL))) // which keeps "All off"

/** The setting that hides "All on" and "All off" on the device's page, on this phone only. */
const AllOnOffRow = observer(function AllOnOffRow({ name, thing }: SettingRowProps) {
  const setHidden = async (next: boolean) => {
    const key = `${StorageKeys.HIDE_ALL_ON_OFF_SWITCH}${thing.deviceid}`
    const isKept = await keepOnPhone(() => DataStorageUtils.save(key, Number(next)))
    if (isKept) thing.hideAllOnOff = next
    return isKept
  }
  return <Row name={name} on={thing.hideAllOnOff} onToggle={setHidden} />
})

/** Milliseconds between the two commands that start pairing mode. */
const pause = 500
/** Starts pairing mode. Some devices need two commands; the second follows even if the user has left the page. */
export async function startPairingMode(thing: Thing): Promise<void> {
  const { step1, step2 } = thing.protocol.study!()
  await sendSetting(thing, step1, quietOptions)
  if (step2) setTimeout(() => void sendSetting(toCurrent(thing), step2, quietOptions), pause)
}
const PairingModeRow = ({ name, thing }: SettingRowProps) => {
  const askAndStart = async () => {
    const title = I18n.t('SET_PAIRING_MODE')
    const [confirmText, cancelText] = [I18n.t('start'), I18n.t('CANCEL')]
    if (await DialogUtil.askWarnDialog({ title, confirmText, cancelText })) await startPairingMode(thing)
  }
  return <Row name={name} onPress={() => void askAndStart()} />
}

/** Rows for commands that only some types have. */
export const operationRows: readonly SettingItem[] = [
  {
    section: 'device',
    label: 'HIDE_ALL_ON_OFF',
    when: canHideAllOnOff,
    Row: AllOnOffRow,
  },
  {
    section: 'device',
    label: 'PAIRING_MODE',
    // switches with remotes have a `study` of another kind, for one of their channels
    when: (thing) => Boolean(thing.protocol.study?.()?.['step1']),
    Row: PairingModeRow,
  },
  {
    section: 'device',
    label: 'DEVICE_RECOVERY',
    when: hasOperation('onRecovery'),
    Row: ({ name, thing, navigation }) => (
      <Row name={name} onPress={() => thing.protocol.onRecovery!({ navigation })} />
    ),
  },
]
