/*
 * Turns a short description of a switch into a full template row. The number of channels picks the
 * defaults: page, protocol, lists, timers, scenes and settings. What the description names itself
 * is laid over them, and its parts come last and win over everything else in the record. The
 * shared constants are exported so that a type can extend them instead of writing them out again.
 */
import type { PROTOCOL } from '../../things/protocol/PROTOCOL'
import { MULTIPLE_CHANNEL_PROTOCOL } from '../../things/kits/channelSwitch/MULTIPLE_CHANNEL_PROTOCOL'
import { SINGLE_CHANNEL_PROTOCOL } from '../../things/kits/channelSwitch/SINGLE_CHANNEL_PROTOCOL'
import { type Look, looks } from '../../things/kits/switchDetail/pictures'
import type { Thing } from '../../things/model/Thing'
import { reuse } from '../../things/templates/creators'
import { FUNCTION_TYPE } from '../../things/templates/features'
import {
  SocketPicture,
  SwitchPicture,
  SwitchPicture2,
  SwitchPicture3,
  SwitchPicture4,
} from '../../things/templates/pictures'
import type {
  DeviceShape,
  DeviceTemplate,
  Params,
  ScreenPropsTemplate,
  TemplateRow,
} from '../../things/templates/template'
import { channelItems, channelScenes, channelTimers, oneChannelItems, onOffScenes, onOffTimers } from './parts'

/** What a type of switch says of itself; everything else follows from its channels. */
interface SwitchType {
  /**
   * Also goes into the default printName: 7 gives template_uiid_7.
   */
  uiid: number
  /** For us; never shown. */
  name: string
  /** Channels; 1 unless it says otherwise. */
  size?: number
  /**
   * Picks the pictures and colours of the page, and the icon: a socket has one icon for any size,
   * a switch has one for each size up to 4.
   */
  look?: Look
  /** Route of its page. */
  screen?: string
  /** What its page gets beside pictures and colours. */
  screenProps?: Partial<ScreenPropsTemplate>
  /**
   * Wrapped in reuse below. A type that needs another creator gives protocolTemplate in parts
   * instead.
   */
  protocol?: new (params: Params, thing: Thing) => PROTOCOL
  /**
   * Merged key by key: a type that gives only wave keeps the size and mdnsSupport worked out here.
   */
  device?: Partial<DeviceShape>
  /**
   * Replaces usualFeatures as a whole. An empty list turns them all off, and mdnsSupport too,
   * since that follows from LOCAL_CTL.
   */
  features?: readonly (keyof typeof FUNCTION_TYPE)[]
  /** In place of the usual parts of the record. */
  parts?: Partial<DeviceTemplate>
  /**
   * What the row gives as a string, where the default doesn't fit.
   */
  printName?: string
}

/**
 * Found by size - 1, so 3 channels take SwitchPicture3. Larger sizes than 4 find nothing and need
 * an icon in parts.
 */
const pictures = [SwitchPicture, SwitchPicture2, SwitchPicture3, SwitchPicture4]
export const usualFeatures = [
  'PULSE',
  'START_UP',
  'LOOP_TIMING',
  'PUSH_NOTIFY',
  'SHOW_ON_THE_APPLE_WATCH',
  'LOCAL_CTL',
] as const
export const pageBg = { onBgColor: '#ffffff', offBgColor: '#37393c' }

export const usualSettings = {
  modifyScreen: 'ModifyNameScreen',
  inchingScreen: 'SingleInchingScreen',
  deviceInnerLockScreen: 'DeviceInnerLockScreen',
  powerOnOffScreen: 'SingleDevicePowerOnScreen',
  wxControlAbility: true,
  groupAbility: true,
  historyAbility: true,
}
const oneChannel = {
  listItemTemplate: oneChannelItems,
  timerTemplate: onOffTimers,
  sceneTemplate: onOffScenes,
  settingTemplate: usualSettings,
  isSingle: true,
  isSupportSingleAppWidget: true,
}
const severalChannels = {
  listItemTemplate: channelItems,
  timerTemplate: channelTimers,
  sceneTemplate: channelScenes,
  settingTemplate: { ...usualSettings, modifyScreen: 'MultiChannelModifyDeviceNameScreen' },
}
/** For types that speak of their one channel as others do of several. */
export const oneOfChannels = {
  protocol: MULTIPLE_CHANNEL_PROTOCOL,
  parts: { timerTemplate: { ...channelTimers, outletAble: false }, sceneTemplate: channelScenes },
}

export function switchType(type: SwitchType): TemplateRow {
  const { uiid, name, size = 1, look = 'switch', features = usualFeatures, parts } = type
  const isSingle = size === 1
  const {
    screen = isSingle ? 'SingleChannel_DetailScreen' : 'MultipleChannel_DetailScreen',
    protocol = isSingle ? SINGLE_CHANNEL_PROTOCOL : MULTIPLE_CHANNEL_PROTOCOL,
    printName = `template_uiid_${uiid}`,
  } = type
  // Later entries win, so a type can switch isCameraBindAble off or bring its own pageBg through
  // screenProps.
  const screenProps = {
    isCameraBindAble: true,
    pageBg,
    ...looks[look][isSingle ? 'single' : 'several'],
    ...type.screenProps,
  }
  // Because parts is spread last and not merged, a key in it replaces the whole default. A type
  // without timers therefore writes timerTemplate: undefined; leaving the key out would keep the
  // default ones.
  return {
    uiid,
    toString: () => printName,
    default: {
      name,
      device: { size, wave: ['wifi'], mdnsSupport: features.includes('LOCAL_CTL'), ...type.device },
      icon: look === 'socket' ? SocketPicture : pictures[size - 1],
      vibrate: true,
      isSupportRemoteAppWidget: true,
      ...(isSingle ? oneChannel : severalChannels),
      detailTemplate: { name: screen, screenProps },
      functionTemplate: Object.fromEntries(features.map((feature) => [feature, true])),
      protocolTemplate: { creator: reuse(protocol) },
      ...parts,
    },
  }
}
