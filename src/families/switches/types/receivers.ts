/*
 * Describes three remote receivers, with one to three channels, made in one loop from their size.
 * Nearly every default of switchType is replaced, mostly through parts, which wins over what the
 * size would choose.
 */
import { fresh } from '../../../things/templates/creators'
import { RemotePicture } from '../../../things/templates/pictures'
import { REMOTE_PROTOCOL } from '../receivers/REMOTE_PROTOCOL'
import { channelItems, oneChannelItemsWithQuietRow, onOffScenes, onOffTimers } from '../parts'
import { switchType } from '../switchType'

/**
 * In order of size, since the loop reads them by size - 1.
 */
const names = ['2.4G-单通道遥控器-default', '2.4G-双通道遥控器-default', '2.4G-三通道遥控器-default']

/**
 * Takes the place of the usual settings as a whole, so a key that is missing here isn't filled in
 * from them.
 */
const settingTemplate = {
  modifyScreen: 'MultModifyLocalThingNameScreen',
  inchingScreen: 'SingleInchingScreen',
  powerOnOffScreen: 'SingleDevicePowerOnScreen',
  hiddenAllDeviceSetting: true,
  sharedForbidden: true,
  showManufacture: false,
  showModel: false,
  showSnNumber: false,
  showDeviceId: false,
  showMac: false,
  showirmwareName: false,
  showOTASetting: false,
  wxControlAbility: false,
  groupAbility: false,
  historyAbility: false,
}

/** Receivers that the phone drives as a remote would; it alone knows of them. */
export const receivers = [1, 2, 3].map((size) => {
  // Gives 6666, 6667 and 6668. The number is also part of the screen name, so a new size needs a
  // screen to match.
  const uiid = 6665 + size
  // Size 1 would bring isSingle and the single widget with it, so both are turned off in parts.
  // Sizes 2 and 3 would bring timers and scenes per channel, which the on/off ones replace.
  return switchType({
    uiid,
    name: names[size - 1]!,
    size,
    look: 'socket',
    screen: `Uiid${uiid}_SingleChannel_2_4G_DetailScreen`,
    device: { wave: ['bleRemote'], advertiseSupport: true },
    screenProps: { isCameraBindAble: false },
    features: [],
    parts: {
      icon: RemotePicture,
      isSingle: false,
      isSupportSingleAppWidget: false,
      isSupportRemoteAppWidget: false,
      listItemTemplate: size === 1 ? oneChannelItemsWithQuietRow : channelItems,
      settingTemplate,
      timerTemplate: onOffTimers,
      sceneTemplate: onOffScenes,
      protocolTemplate: { creator: fresh(REMOTE_PROTOCOL) },
    },
  })
})
