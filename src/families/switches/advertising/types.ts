/*
 * Passes each switch to `switchType`, with what several of them share kept in constants. The
 * learning switches have one protocol and one feature list, and differ in size, page and settings.
 * The other two bring their own protocols and don't use those constants.
 */
import { BLE_ADVERTISED_SWITCH_PROTOCOL } from '../../../things/kits/advertising/BLE_ADVERTISED_SWITCH_PROTOCOL'
import { GATEWAY_SINGLE_SWITCH_PROTOCOL } from '../../../things/kits/advertising/GATEWAY_SINGLE_SWITCH_PROTOCOL'
import { TRIGGER_MODE_SWITCH_PROTOCOL } from '../../../things/kits/advertising/TRIGGER_MODE_SWITCH_PROTOCOL'
import { oneChannelItems } from '../../../things/kits/lists'
import { channelSettings, switchSettings } from '../../../things/kits/settings'
import { later } from '../../../things/templates/later'
import { oneOfChannels, switchType, withCycles } from '../switchType'

const protocol = TRIGGER_MODE_SWITCH_PROTOCOL
const features = [...withCycles, 'AUTO_UPDATE_OTA'] as const
/** The page with the scenes of the lights that are connected to each channel. */
const lightSceneScreen = 'SelectOutletStudyScreen'
/**
 * Spread after `switchSettings` or `channelSettings`, so these values win where both set the same
 * key.
 */
const ownSettings = { lightSceneScreen, startUpWithDelay: true, startUpWithFlip: true }
/** The page with the remotes of each channel. */
const remoteScreen = 'RemoteChannelScreen'
/**
 * Leaves out the size: each entry states it twice, as `size` and as the argument of
 * `channelSettings`, and the two must agree. With 3 channels, both are 3.
 */
const several = { page: 'AdvertisingMultipleChannel_DetailScreen', protocol, features } as const

/** Switches that also receive Bluetooth advertisements, and can learn remotes. */
const learning = [
  switchType({
    ...oneOfChannels,
    uiid: 138,
    name: 'Switch with remotes',
    page: 'AdvertisingSingleChannel_DetailScreen',
    protocol,
    features,
    settings: { ...switchSettings, ...ownSettings, remoteScreen: 'RemoteControlScreen' },
  }),
  switchType({
    uiid: 139,
    name: 'Switch with remotes, 2 channels',
    size: 2,
    ...several,
    settings: { ...channelSettings(2), ...ownSettings, remoteScreen },
  }),
  switchType({
    uiid: 140,
    name: 'Switch with remotes, 3 channels',
    size: 3,
    ...several,
    settings: { ...channelSettings(3), ...ownSettings, remoteScreen },
  }),
  switchType({
    uiid: 141,
    name: 'Switch with remotes, 4 channels',
    size: 4,
    ...several,
    settings: { ...channelSettings(4), ...ownSettings, remoteScreen },
  }),
]

/**
 * Type 118 sets its own `list` instead of spreading `oneOfChannels`, and its scenes offer only a
 * task, no condition. Type 191 spreads `oneOfChannels` first, so the fields after it take
 * precedence.
 */
export default [
  ...learning,
  switchType({
    uiid: 118,
    name: 'Bluetooth switch',
    page: 'Uiid118_BleSwitch_DetailScreen',
    protocol: BLE_ADVERTISED_SWITCH_PROTOCOL,
    device: { wave: ['bleRemote'], advertiseSupport: true, foreverHighlight: true },
    list: oneChannelItems,
    timers: undefined,
    scenes: later(async () => (await import('./scenes')).receiveOnlyScenes),
    features: ['REMOTE_SUPPORT'],
  }),
  switchType({
    ...oneOfChannels,
    uiid: 191,
    name: 'Switch and hub',
    page: 'Uiid191_SingleChannel_DetailScreen',
    protocol: GATEWAY_SINGLE_SWITCH_PROTOCOL,
  }),
]
