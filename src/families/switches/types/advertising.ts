/*
 * Describes switches with remotes, from one to four channels, which share a protocol and a list of
 * features and differ in page and size.
 */
import { TRIGGER_MODE_SWITCH_PROTOCOL } from '../../../things/kits/advertising/TRIGGER_MODE_SWITCH_PROTOCOL'
import { oneOfChannels, switchType, usualFeatures } from '../switchType'

/**
 * A list given to switchType replaces the usual one, so the usual features are repeated here with
 * the addition.
 */
const features = [...usualFeatures, 'AUTO_UPDATE_OTA'] as const

/** Switches that also hear Bluetooth advertisements, and learn remotes. */
const several = (uiid: number, size: number) =>
  switchType({
    uiid,
    name: `Switch with remotes, ${size} channels`,
    size,
    screen: 'AdvertisingMultipleChannel_DetailScreen',
    protocol: TRIGGER_MODE_SWITCH_PROTOCOL,
    features,
  })

/**
 * In the first type, oneOfChannels is spread before protocol, which therefore wins; only the timer
 * and scene parts remain from it.
 */
export const advertising = [
  switchType({
    ...oneOfChannels,
    uiid: 138,
    name: 'Switch with remotes',
    screen: 'AdvertisingSingleChannel_DetailScreen',
    protocol: TRIGGER_MODE_SWITCH_PROTOCOL,
    features,
  }),
  several(139, 2),
  several(140, 3),
  several(141, 4),
]
