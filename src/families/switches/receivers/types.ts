/*
 * Declares the device types of receivers with one, two and three channels. They differ in id,
 * name, page, list and size, and `receiverType` fills in the rest. Each type creates a
 * `REMOTE_PROTOCOL`, which turns a toggle into a Bluetooth advertisement.
 */
import type { DeviceType } from '../../../things/kits/deviceType'
import { deviceType } from '../../../things/kits/deviceType'
import { channelItems, oneChannelItemsWithQuietRow } from '../../../things/kits/lists'
import { onOffScenes } from '../../../things/kits/scenes'
import { onOffSettings } from '../../../things/kits/settings'
import { onOffTimers } from '../../../things/kits/timers'
import { fresh } from '../../../things/templates/creators'
import { RemotePicture } from '../../../things/templates/pictures'
import { REMOTE_PROTOCOL } from './protocol'

/**
 * The keys below the spread override those of `onOffSettings`, while `modifyScreen` above it would
 * give way to one there. `ReceiverSettingScreen` reads `modifyScreen` to open the page of names.
 */
const settings = {
  modifyScreen: 'MultModifyLocalThingNameScreen',
  ...onOffSettings,
  hiddenAllDeviceSetting: true,
  sharedForbidden: true,
  showManufacture: false,
  showModel: false,
  showSnNumber: false,
  showDeviceId: false,
  showMac: false,
  showirmwareName: false,
  showOTASetting: false,
}

/**
 * `size` becomes `template.device.size`, from which the settings pages take their number of
 * channels.
 */
const receiverType = (size: number, type: Pick<DeviceType, 'uiid' | 'name' | 'page' | 'list'>) =>
  deviceType({
    ...type,
    device: { size, wave: ['bleRemote'], advertiseSupport: true },
    protocol: { creator: fresh(REMOTE_PROTOCOL) },
    icon: RemotePicture,
    settings,
    timers: onOffTimers,
    scenes: onOffScenes,
  })

/** Receivers that the phone controls like a remote. They exist only on this phone. */
export default [
  receiverType(1, {
    uiid: 6666,
    name: '2.4G-单通道遥控器-default',
    page: 'Uiid6666_SingleChannel_2_4G_DetailScreen',
    list: oneChannelItemsWithQuietRow,
  }),
  receiverType(2, {
    uiid: 6667,
    name: '2.4G-双通道遥控器-default',
    page: 'Uiid6667_SingleChannel_2_4G_DetailScreen',
    list: channelItems,
  }),
  receiverType(3, {
    uiid: 6668,
    name: '2.4G-三通道遥控器-default',
    page: 'Uiid6668_SingleChannel_2_4G_DetailScreen',
    list: channelItems,
  }),
]
