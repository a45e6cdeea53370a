/*
 * Declares the radar switches with one, two and four channels. Each wraps a channel state class in
 * `withRadar`, which adds the `getModeObject` method by which `radarOf` recognises them.
 */
import { MULTIPLE_CHANNEL_PROTOCOL } from '../../../things/kits/channelSwitch/MULTIPLE_CHANNEL_PROTOCOL'
import { SINGLE_CHANNEL_PROTOCOL } from '../../../things/kits/channelSwitch/SINGLE_CHANNEL_PROTOCOL'
import { switchType, withCycles } from '../switchType'
import { withRadar } from './protocol'

/**
 * Spread into both larger types, which therefore share one state class, as `withRadar` runs once
 * here. They differ in id, name, size and page.
 */
const severalChannels = {
  features: withCycles,
  protocol: withRadar(MULTIPLE_CHANNEL_PROTOCOL),
  more: { supportMultipleEffectiveRange: true },
} as const

/** Switches that notice a person nearby. */
export default [
  switchType({
    uiid: 112,
    name: 'Radar switch',
    page: 'Uiid112_SingleChannel_DetailScreen',
    protocol: withRadar(SINGLE_CHANNEL_PROTOCOL),
    more: { supportSingleEffectiveRange: () => true },
  }),
  switchType({
    uiid: 113,
    name: 'Radar switch, 2 channels',
    size: 2,
    page: 'Uiid113_MultipleChannel_DetailScreen',
    ...severalChannels,
  }),
  switchType({
    uiid: 114,
    name: 'Radar switch, 4 channels',
    size: 4,
    page: 'Uiid114_MultipleChannel_DetailScreen',
    ...severalChannels,
  }),
]
