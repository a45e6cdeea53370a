/*
 * Builds the rows of the "basic" section: name, group members, bridge, firmware, signal, separate
 * channels, picture and automatic updates. The table at the end pairs a `when` condition with what
 * to render, so a row's component can rely on its condition having been checked. Rows read the
 * `Thing` they are given inside `observer` components and redraw when observable values they read
 * change. Pressing one either opens a page through `navigation` or changes the device directly.
 * Rights are handled in two ways: some conditions hide a row from people who don't own the device,
 * while other rows stay visible but are disabled and explain why in a toast.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { WidgetIconTypes } from '../../../connectivity/devices/iconTypes'
import { writeList, writeReading } from '../../../core/util/words'
import { I18n } from '../../../core/texts/I18n'
import { toast } from '../../../ui/toasts/ToastUtil'
import { hasFreeChannels } from '../../../things/kits/channelSwitch/hasFreeChannels'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { homeStore } from '../../../things/model/HomeStore'
import { isStateCurrent } from '../../../things/model/stateAge'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { OTASettingItemComponent } from '../../../things/settings/FirmwareRow'
import { isOwners } from '../../../things/settings/deviceRows'
import { isBridgeChild } from '../../../things/settings/kinds'
import { opens, shows } from '../../../things/settings/rows'
import type { SettingItem, SettingRowProps } from '../../../things/settings/SettingItem'
import { setMutiChannelSeparate } from '../../../things/split/changeSplit'
import { isSupportChannelSplit, SplitChannelStore } from '../../../things/split/SplitChannelStore'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { getDeviceIconName } from '../../../things/templates/pictures'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Row } from '../../../ui/page/Row'
import { openName } from '../name'
import { signalPoller } from '../signalPoller'

/** Whether another user owns the home: only the owner can rename and group its devices. */
const isOfOthersHome = (thing: Thing): boolean => thing.belongToHomeShared() || homeStore.isCurrentHomeMember()

/** Props of a row that only the home's owner can press. */
const onlyForOwner = (thing: Thing) => ({
  disabled: isOfOthersHome(thing),
  onDisabled: () => toast('Only_The_Owner'),
})

const NameRow = observer(function NameRow({ name, thing, navigation }: SettingRowProps) {
  const open = () => openName(navigation, thing, name)
  return <Row name={name} value={thing.name} onPress={open} {...onlyForOwner(thing)} />
})

/** Opens the list of the devices that belong to a group. */
const MembersRow = observer(function MembersRow({ name, thing, navigation }: SettingRowProps) {
  const open = () => navigation.push('GroupDeviceManageScreen', { thing })
  // The spread comes last, so a member of someone else's home still sees the row but gets the
  // toast instead of the page.
  return <Row name={name} onPress={open} {...onlyForOwner(thing)} />
})

const FirmwareRow = observer(function FirmwareRow({ thing }: SettingRowProps) {
  // A device type can supply its own firmware row. If it has none, or its function returns null or
  // undefined for this device, the shared row is used.
  return thing.template.settingTemplate.customOTAComp?.(thing) ?? <OTASettingItemComponent thing={thing} />
})

/** 127: the sub-device has no reading; 0: it hasn't reported yet, or is offline. */
const noReading = [127, 0]
/**
 * Sorts a reading in dBm into three classes: -50 and above is excellent, -51 to -80 is good, and
 * -81 or lower is bad. An empty result means that there is nothing to describe.
 */
function describeSignal(signal: number): string {
  // This has to come first: both 127 and 0 are above -50 and would otherwise count as an excellent
  // signal.
  if (noReading.includes(signal)) return ''
  if (signal >= -50) return I18n.t('SINAGAL_STROANGE_EXCELLENT')
  return I18n.t(signal >= -80 ? 'SINAGAL_STROANGE_GOOD' : 'SINAGAL_STROANGE_BAD')
}
const SignalRow = observer(function SignalRow({ name, thing }: SettingRowProps) {
  const { deviceid } = thing
  // Polling lasts as long as the row is mounted for this device. The clean-up takes no id, which
  // works because React runs it before the effect for the next `deviceid`, so it can't cancel the
  // new polling.
  useEffect(() => {
    signalPoller.setSubDeviceRssi(deviceid)
    return () => signalPoller.clearSubDeviceRssi()
  }, [deviceid])
  // An outdated state counts as 0, so an old reading isn't shown as if it were the present one.
  // Otherwise the protocol's value wins over the raw parameter; `??` lets a reported 0 through
  // instead of falling back.
  const signal = isStateCurrent(thing) ? Number(thing.protocol.subDevRssi ?? thing.params['subDevRssi'] ?? 0) : 0
  const value = writeReading(signal, 'dBm')
  // The class of the signal replaces the row's label. With -63 the row is named by the "good" text
  // and shows the reading; with 127 or 0 it keeps its own label and shows "--".
  return <Row name={describeSignal(signal) || name} value={noReading.includes(signal) ? '--' : value} />
})

/** Changes between a card for each channel and one for all, which forgets the channels' rooms: then the app asks first. */
async function toggleSeparate(thing: Thing): Promise<boolean> {
  // A missing room becomes an empty string, so that two things without a room count as being in
  // the same place.
  const roomOf = ({ family }: Thing) => family.roomid ?? ''
  // Only turning the separate cards off can lose rooms. When they are off now, this list is empty
  // and no question is asked.
  const channels = thing.isSplitChannelDevice ? SplitChannelStore.getSplitChannelThingList(thing) : []
  // Only channels in another room than the device matter. If the device is in room A and its
  // channels are in A, B and B, the dialog names the last two.
  const moved = channels.filter((channel) => roomOf(channel) !== roomOf(thing))
  const isSure =
    !moved.length ||
    (await DialogUtil.askWarnDialog({
      title: I18n.t('SEPARATE_OFF_TITLE'),
      desc: I18n.t('SEPARATE_OFF_DESC', { channels: writeList(moved.map(({ name }) => name)) }),
      confirmText: I18n.t('OK_1'),
      cancelText: I18n.t('CANCEL'),
    }))
  // Cancelling yields false without calling `setMutiChannelSeparate`; otherwise its result is
  // passed on to the row.
  return isSure && setMutiChannelSeparate(thing)
}

/** Lets the home's lists show each channel as a device of its own. */
const SeparateRow = observer(function SeparateRow({ name, thing }: SettingRowProps) {
  // The toggle's new position isn't handed on, as `toggleSeparate` works from the thing's present
  // state. Here only membership of the current home disables the row, a narrower test than
  // `onlyForOwner` makes.
  return (
    <Row
      name={name}
      on={thing.isSplitChannelDevice}
      onToggle={() => toggleSeparate(thing)}
      disabled={homeStore.isCurrentHomeMember()}
      onDisabled={() => toast('ONLY_HOST_OPERATE')}
    />
  )
})

/** Whether each channel has a picture of its own. */
const hasChannelIcons = (thing: Thing): boolean =>
  thing.isSplitChannelDevice && isSupportChannelSplit(thing) && DeviceHelper.isSupportShowAs(thing.uiid)

/** Creates the row that opens the choice of a picture, for the device or for each of its channels. */
const createIconRow = (isSplit: boolean): Pick<SettingItem, 'Row' | 'route'> => {
  // The route is also returned with the row, so the table entry and the actual navigation can't
  // name different pages.
  const route = isSplit ? 'ShowIconTypesSelectChannelScreen' : 'ShowIconTypeScreen'
  const Icons = observer(function Icons({ name, thing, navigation }: SettingRowProps) {
    const { uiid } = thing
    // The lookup has to match the page: the split variant asks for the types that suit several
    // channels, the other for those of a single device.
    const supportIconTypeArr = isSplit
      ? WidgetIconTypes.getIfSupportMutileIconType(uiid)
      : WidgetIconTypes.getIfSupportIconType(uiid)
    const open = () =>
      navigation.push(route, {
        thing,
        supportIconTypeArr,
        setValue: () => undefined, // the row reads the tag itself
        onPressSave: () => undefined,
        type: isSplit ? 'mutileChannel' : 'singleChannel',
      })
    // The split variant shows no value, because one row can't stand for the pictures of several
    // channels.
    return (
      <Row
        name={name}
        value={isSplit ? undefined : getDeviceIconName(thing.tags.deviceIconType).name}
        onPress={open}
        disabled={!isOwners(thing)}
        onDisabled={() => toast('ONLY_HOST_OPERATE')}
      />
    )
  })
  return { route, Row: Icons }
}

/**
 * Taken off their object, these functions are called without it as `this`, so they must not depend
 * on it.
 */
const { isSupportEditButton, isSupportZigbeeSubDevReportRssi, isSupportAutoUpdateOta } = DeviceFunctionCreator
const { isSupportOnOffModeShowSplitChannel } = DeviceFunctionCreator

/** Whether there is a row for the firmware's version and updates. */
function showsFirmware(thing: Thing): boolean {
  // An unset `showVersion` counts as true, and `showOTASetting` hides the row only if it is
  // exactly false. A type that sets none of the three therefore gets the row, provided that the
  // user owns the device and it isn't a group.
  const { showVersion = true, hiddenOTAComp, showOTASetting } = thing.template.settingTemplate
  return !thing.groupThing && showVersion && isOwners(thing) && !hiddenOTAComp && showOTASetting !== false
}

export const basicRows: readonly SettingItem[] = [
  {
    section: 'basic',
    at: 10,
    label: ({ groupThing }) => (groupThing ? 'GROUP_NAME' : 'DEVICE_NAME'),
    when: () => true,
    Row: NameRow,
  },
  {
    section: 'basic',
    at: 20,
    label: 'MANAGE_DEVICE',
    route: 'GroupDeviceManageScreen',
    when: ({ groupThing }) => groupThing,
    Row: MembersRow,
  },
  {
    section: 'basic',
    at: 30,
    label: 'BELONG_BRIDGE',
    when: isBridgeChild,
    ...shows(({ parentid = '' }) => ThingsStore.findDeviceEntityById(parentid)?.name),
  },
  {
    section: 'basic',
    at: 40,
    label: 'EDIT_BUTTONS',
    when: (thing) => !thing.groupThing && isSupportEditButton(thing) && isOwners(thing),
    ...opens('EditButtonSettingScreen'),
  },
  { section: 'basic', at: 50, label: 'CURRENT_VERSION', when: showsFirmware, Row: FirmwareRow },
  {
    section: 'basic',
    at: 60,
    label: 'SINAGAL_STROANGE',
    when: (thing) => !thing.groupThing && isSupportZigbeeSubDevReportRssi(thing),
    Row: SignalRow,
  },
  {
    section: 'basic',
    at: 80,
    label: 'MATTER_CNETER',
    when: (thing) => !thing.groupThing && Boolean(thing.template.settingTemplate.showHubCenter),
    ...opens('MatterHubCenterScreen'),
  },
  {
    section: 'basic',
    at: 90,
    label: 'SHOW_SEPARATE_DEVICE',
    // A device that is already split keeps the row even without free channels; otherwise the user
    // couldn't join its cards again.
    when: (thing) =>
      isSupportChannelSplit(thing) &&
      !isSupportOnOffModeShowSplitChannel(thing) &&
      (hasFreeChannels(thing) || thing.isSplitChannelDevice),
    Row: SeparateRow,
  },
  {
    section: 'basic',
    at: 100,
    label: 'SHOW_TO',
    when: hasChannelIcons,
    ...createIconRow(true),
  },
  {
    section: 'basic',
    at: 110,
    label: 'SHOW_TO',
    // Excludes whatever the entry before it accepts. Both have the same label, so without this a
    // split device could show two rows called the same.
    when: (thing) =>
      !thing.groupThing && !hasChannelIcons(thing) && Boolean(WidgetIconTypes.getIfSupportIconType(thing.uiid)),
    ...createIconRow(false),
  },
  {
    section: 'basic',
    at: 120,
    label: 'AUTO_UPDATE',
    when: (thing) => !thing.groupThing && isSupportAutoUpdateOta(thing) && isOwners(thing),
    ...opens('AutoUpdateOtaScreen', {
      // A device without `autoUpgrade` data reads as disabled.
      value: ({ protocol }) => I18n.t(protocol.autoUpgrade?.enable ? 'AUTO_UPGRADE_Enabled' : 'AUTO_UPGRADE_Disabled'),
      params: () => ({ onRightComponentPress: () => undefined }), // the page saves by itself and never calls this
    }),
  },
]
