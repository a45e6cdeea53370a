import { MULTIPLE_CHANNEL_PROTOCOL } from '../../things/kits/channelSwitch/MULTIPLE_CHANNEL_PROTOCOL'
import { SINGLE_CHANNEL_PROTOCOL } from '../../things/kits/channelSwitch/SINGLE_CHANNEL_PROTOCOL'
import { type DeviceType, deviceType } from '../../things/kits/deviceType'
import { channelItems, oneChannelItems } from '../../things/kits/lists'
import { oneSwitch } from '../../things/kits/onWidgets'
import { channelScenes, onOffScenes } from '../../things/kits/scenes'
import { channelSettings, switchSettings } from '../../things/kits/settings'
import { channelTimers, onOffTimers } from '../../things/kits/timers'
import {
  SocketPicture,
  SwitchPicture,
  SwitchPicture2,
  SwitchPicture3,
  SwitchPicture4,
} from '../../things/templates/pictures'
import type { TemplateRow } from '../../things/templates/template'

interface SwitchType extends Partial<DeviceType> {
  uiid: number
  name: string
  /** Number of channels. 1 by default. */
  size?: number
  look?: 'switch' | 'socket'
}

/** Pictures of switches with one to four channels. */
export const pictures = [SwitchPicture, SwitchPicture2, SwitchPicture3, SwitchPicture4]
/** The features of types with several channels, unless they name their own. */
export const defaultFeatures = ['PULSE', 'START_UP', 'PUSH_NOTIFY', 'SHOW_ON_THE_APPLE_WATCH', 'LOCAL_CTL'] as const
/** Features of types whose firmware also supports cycles. */
export const withCycles = [...defaultFeatures, 'LOOP_TIMING'] as const

const oneChannel = {
  page: 'SingleChannel_DetailScreen',
  protocol: SINGLE_CHANNEL_PROTOCOL,
  list: oneChannelItems,
  timers: onOffTimers,
  scenes: onOffScenes,
  features: withCycles,
  more: oneSwitch,
} as const
const severalChannels = {
  page: 'MultipleChannel_DetailScreen',
  protocol: MULTIPLE_CHANNEL_PROTOCOL,
  list: channelItems,
  timers: channelTimers,
  scenes: channelScenes,
  features: defaultFeatures,
  more: { isSupportRemoteAppWidget: true },
} as const
/** The parts of a type with one channel that is reported in a list, as with several channels. */
export const oneOfChannels = {
  protocol: MULTIPLE_CHANNEL_PROTOCOL,
  timers: channelTimers,
  scenes: channelScenes,
} as const

/** Creates a switch type with the default features for its number of channels. */
export function switchType({ size = 1, look = 'switch', ...type }: SwitchType): TemplateRow {
  const parts = size === 1 ? oneChannel : severalChannels
  const { features = parts.features } = type
  return deviceType({
    icon: look === 'socket' ? SocketPicture : pictures[size - 1]!,
    settings: size === 1 ? switchSettings : channelSettings(size),
    ...parts,
    ...type,
    features,
    device: { size, mdnsSupport: features.includes('LOCAL_CTL'), ...type.device },
    pageProps: { isCameraBindAble: true, look, ...type.pageProps },
    more: { ...parts.more, ...type.more },
  })
}
