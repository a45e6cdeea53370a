/*
 * Builds the "shortCut" section, with the things that users do with a device as a whole: place it,
 * share it, group it, control it locally or through WeChat, and open a few pages for special
 * types. Most entries only navigate. Two change something on the spot: guest mode sends a
 * parameter to the device, and local control writes a tag and then has the local network service
 * evaluated again. Conditions mix what the type supports with who owns the device.
 */
import { observer } from 'mobx-react-lite'
import { EventTrackUtil } from '../../../connectivity/statistics/EventTrackUtil'
import { EncourageUtil } from '../../../core/events/EncourageUtil'
import { LogUtil } from '../../../core/log/LogUtil'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { toRecord } from '../../../core/util/outside'
import { tagOf } from '../../../things/changes/ofThing'
import { toast } from '../../../ui/toasts/ToastUtil'
import { getPlaceName, homeStore } from '../../../things/model/HomeStore'
import { MdnsSwitchUtil } from '../../../things/model/MdnsSwitchUtil'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { isSharable } from '../../../things/sharing/isSharable'
import { openSharing } from '../../../things/sharing/openSharing'
import { isOwners } from '../../../things/settings/deviceRows'
import { opens, switches } from '../../../things/settings/rows'
import type { SettingItem, SettingRowProps } from '../../../things/settings/SettingItem'
import { isSupportChannelSplit } from '../../../things/split/SplitChannelStore'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { Row } from '../../../ui/page/Row'

const PositionRow = observer(function PositionRow({ name, thing, navigation }: SettingRowProps) {
  // Both must hold: a thing marked as split whose type doesn't support it gets the page for a
  // single position.
  const isSplit = thing.isSplitChannelDevice && isSupportChannelSplit(thing)
  const route = isSplit ? 'MutileChannelRoomDevicePositionScreen' : 'RoomDevicePositionScreen'
  // Falls back to the current home's name when `getPlaceName` returns null or undefined.
  const place = getPlaceName(thing.family) ?? homeStore.currentHome.name
  return <Row name={name} value={place} onPress={() => navigation.push(route, { thing })} />
})

const ShareRow = observer(function ShareRow({ name, thing, navigation }: SettingRowProps) {
  const open = () => openSharing(navigation, thing)
  // `||` turns a count of 0 into undefined, so an unshared device shows no number instead of "0".
  return <Row name={name} value={thing.shareToUsers?.length || undefined} onPress={open} />
})

/** Opens the program in WeChat with which users can control their devices, too. */
async function openWeChat({ deviceid }: Thing): Promise<void> {
  // The row doesn't wait for this function, so a failed check or launch is caught here and logged.
  try {
    if (await EncourageUtil.hasInstallWeiXin()) EncourageUtil.goWxMiniProgram()
    else toast('UNINSTALL_WX')
    const eventData = { from: 'device/settingPage', deviceid }
    // Submitted after either outcome, so the count covers presses by users without WeChat as well.
    void EventTrackUtil.submitEventTracking('jumpToWxMiniProgram', { eventData })
  } catch (error) {
    LogUtil.warn('openWeChat ', (error as Error)?.message)
  }
}
const WeChatRow = ({ name, thing }: SettingRowProps) => <Row name={name} onPress={() => void openWeChat(thing)} />

const LocalNetworkRow = observer(function LocalNetworkRow({ name, thing }: SettingRowProps) {
  // Returns whether the tag was changed, which is the answer the row's toggle gets.
  const turn = async (next: boolean) => {
    const own = { [MdnsSwitchUtil.key]: next ? 'on' : 'off' }
    // The tag is one record that can hold other keys, so the new entry is merged into it. With
    // `next` false, only the value under `MdnsSwitchUtil.key` becomes 'off' and the rest stays.
    const isDone = await tagOf(thing, 'mdnsTags', toRecord).change((all) => ({ ...all, ...own }))
    // Has to follow the awaited change, as evaluating earlier would work from the old tag. After a
    // failed change there is nothing new to evaluate.
    if (isDone) ThingsStore.evaluateMdnsService()
    return isDone
  }
  return <Row name={name} on={MdnsSwitchUtil.mdnsSymbolOpened(thing)} onToggle={turn} />
})

const isGroupable = (thing: Thing): boolean => {
  const { shortCutSettingForbidden, getCustomGroupAbility } = thing.template.settingTemplate
  // A type's own function replaces the general flag instead of adding to it: if it returns false,
  // the device can't be grouped even when `isSupportGroup` is true.
  const isAble = getCustomGroupAbility ? getCustomGroupAbility(thing) : thing.isSupportGroup
  return !thing.groupThing && !shortCutSettingForbidden && isAble && isOwners(thing)
}

export const shortCutRows: readonly SettingItem[] = [
  {
    section: 'shortCut',
    at: 10,
    label: 'SCREEN_SETTING_UIID195',
    when: (thing) => DeviceFunctionCreator.isSupportPannelPersonalization(thing) && isOwners(thing),
    ...opens('NewScreenSetting'),
  },
  {
    section: 'shortCut',
    at: 20,
    label: 'OPEN_GUEST_MODE_TEXT',
    when: (thing) => DeviceFunctionCreator.isSupportGuestMode(thing) && isOwners(thing),
    ...switches({
      // Compared with true, so a device that hasn't reported the mode yet reads as off.
      isOn: ({ protocol }) => protocol.guestMode === true,
      toParams: (guestMode) => ({ guestMode }),
      description: 'GUEST_MODE_DESC',
    }),
  },
  {
    section: 'shortCut',
    at: 30,
    label: 'POSITION_MANAGE',
    route: 'RoomDevicePositionScreen',
    // Hidden, not just disabled, for devices in a home that someone else shared.
    when: (thing) => !DeviceFunctionCreator.isUnSupportLocationManagement(thing) && !thing.belongToHomeShared(),
    Row: PositionRow,
  },
  {
    section: 'shortCut',
    at: 40,
    label: 'SHARE_DEVICE',
    route: 'AddDeviceShareAccessScreen',
    // Leaves the whole decision to `isSharable`, with no extra check of ownership here.
    when: (thing) => isSharable(thing),
    Row: ShareRow,
  },
  { section: 'shortCut', at: 50, label: 'CREATE_GROUP', when: isGroupable, ...opens('GroupDeviceManageScreen') },
  {
    section: 'shortCut',
    at: 60,
    label: 'WX_CONTROL',
    // Needs both: a device supported there and an account in the 'cn' region.
    when: (thing) => thing.isSupportedOnMP && currentUserStore.userRegion === 'cn',
    Row: WeChatRow,
  },
  {
    section: 'shortCut',
    at: 70,
    label: 'LAN_CONTROL',
    // Unlike the neighbouring entries for sensitivity and duration, this one doesn't ask who owns
    // the device.
    when: (thing) => !thing.groupThing && DeviceFunctionCreator.isSupportLocalCtl(thing),
    Row: LocalNetworkRow,
  },
  {
    section: 'shortCut',
    at: 80,
    label: 'SENSOR_SENSITIVITY',
    when: (thing) => DeviceFunctionCreator.isSupportSensitivity(thing) && isOwners(thing),
    ...opens('SensitivitySettingScreen'),
  },
  {
    section: 'shortCut',
    at: 90,
    label: 'DETECTION_DURATION',
    when: (thing) => DeviceFunctionCreator.isSupportHoldTime(thing) && isOwners(thing),
    ...opens('HoldTimeSettingScreen'),
  },
]
