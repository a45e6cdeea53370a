/*
 * Registers the switches that sit behind a Zigbee hub: one type with a single channel, and types
 * with two, three and four channels built by one helper.
 */
import { channelsInHub, oneChannelInHub } from '../parts'
import { oneOfChannels, switchType } from '../switchType'

/**
 * Shared by the single and the several-channel types, so a change here reaches all four.
 */
const device = { wave: ['zigbee'] } as const
const features = ['START_UP', 'PUSH_NOTIFY'] as const

/** Switches behind a hub. */
const several = (uiid: number, size: number) =>
  switchType({
    uiid,
    name: `Zigbee switch, ${size} channels`,
    size,
    screen: 'Zigbee_MultipleChannel_DetailScreen',
    device,
    features,
    parts: channelsInHub,
  })

export const zigbee = [
  switchType({
    uiid: 1256,
    name: 'Zigbee switch',
    protocol: oneOfChannels.protocol,
    device,
    features,
    parts: { ...oneOfChannels.parts, ...oneChannelInHub },
  }),
  several(2256, 2),
  several(3256, 3),
  several(4256, 4),
]
