/*
 * Lists the switch types that measure consumption, each made by switchType from a shared base and
 * its own differences. The bases differ in page and protocol: one is for the sockets, the other
 * for the Zigbee switches behind a hub. Properties that stand later replace those spread before
 * them, so an override must follow the spread. Scenes are imported inside later, so this module
 * has no static import of them.
 */
import { channelsInHub, oneChannelInHub } from '../../../things/kits/lists'
import { channelSettings, switchSettings } from '../../../things/kits/settings'
import { later } from '../../../things/templates/later'
import { MeterPicture } from '../../../things/templates/pictures'
import { switchType, withCycles } from '../switchType'
import { flatRecords } from '../flatKeys/records'
import { flatChannelTimers, flatTimers } from '../flatKeys/timers'
import { AMMETER_MULTIPLE_CHANNEL_PROTOCOL } from './AMMETER_MULTIPLE_CHANNEL_PROTOCOL'
import { HUB_METERING_PROTOCOL } from './HUB_METERING_PROTOCOL'
import { HOURLY_METERING_SWITCH_PROTOCOL, POWER_METERING_SWITCH_PROTOCOL } from './POWER_METERING_SWITCH_PROTOCOL'

/**
 * Shared by uiid 5, 32, 182 and 190; the last one replaces the protocol after the spread.
 */
const metering = { page: 'MeteringSwitch_DetailScreen', protocol: POWER_METERING_SWITCH_PROTOCOL } as const
/**
 * A type that sets features replaces this whole list, so 7020 spreads it again before adding
 * LOOP_TIMING.
 */
const behindHub = {
  page: 'Uiid7020_Switch_DetailScreen',
  protocol: HUB_METERING_PROTOCOL,
  device: { wave: ['zigbee'] },
  features: ['START_UP', 'PUSH_NOTIFY', 'ZIGBEE_SUB_DEV_REPORT_RSSI'],
} as const
/**
 * The same size goes to the type, its settings and its records, so they agree on the number of
 * channels: 2 gives channelSettings(2) and flatRecords(2). operateRecordTemplate stands after the
 * spread, so it wins over one in the channel settings.
 */
const createZigbeeMeter = (size: number) =>
  ({
    ...behindHub,
    size,
    timers: flatChannelTimers,
    scenes: later(async () => (await import('../flatKeys/scenes')).flatChannelScenes),
    settings: { ...channelSettings(size), operateRecordTemplate: flatRecords(size) },
    more: channelsInHub,
  }) as const

/** Switches and sockets that measure their consumption. */
export default [
  switchType({ uiid: 5, name: 'Metering socket', look: 'socket', ...metering }),
  switchType({ uiid: 32, name: 'Metering socket with a price', look: 'socket', ...metering }),
  switchType({ uiid: 182, name: 'Metering socket with half a year', look: 'socket', ...metering }),
  switchType({
    uiid: 190,
    name: 'Metering socket with hours',
    look: 'socket',
    ...metering,
    protocol: HOURLY_METERING_SWITCH_PROTOCOL,
    features: [...withCycles, 'FORMATE_KWH_DATA_BY_FOUR_CHARS', 'NEW_PROTECTION_SETTINGS', 'POWER_LESS'],
    scenes: later(async () => (await import('./scenes')).meteringScenes),
  }),
  switchType({
    uiid: 7020,
    name: 'Zigbee metering switch',
    ...behindHub,
    features: [...behindHub.features, 'LOOP_TIMING'],
    timers: flatTimers,
    scenes: later(async () => (await import('../flatKeys/scenes')).flatScenes),
    settings: { ...switchSettings, operateRecordTemplate: flatRecords(1) },
    more: oneChannelInHub,
  }),
  switchType({ uiid: 7021, name: 'Zigbee metering switch, 2 channels', ...createZigbeeMeter(2) }),
  switchType({ uiid: 7022, name: 'Zigbee metering switch, 3 channels', ...createZigbeeMeter(3) }),
  switchType({
    uiid: 130,
    name: 'Meter with 4 channels',
    size: 4,
    page: 'AmmeterMultipleChannel_DetailScreen',
    protocol: AMMETER_MULTIPLE_CHANNEL_PROTOCOL,
    icon: MeterPicture,
    features: withCycles,
    more: channelsInHub,
  }),
]
