/*
 * Declares the common switches as data: each entry names a `uiid` and what differs from the
 * defaults that `switchType` supplies. There are four sorts: everyday sockets and switches, one
 * with a SIM card, a partner's socket, and switches behind a hub. Entries that share options
 * spread the same object, so a change there reaches each of them. The exported list joins them
 * all.
 */
import { channelsInHub, oneChannelInHub, oneChannelItemsWithQuietRow } from '../../../things/kits/lists'
import { onOffRecords, switchSettings } from '../../../things/kits/settings'
import { statelessItems } from '../../../things/kits/smartThings'
import { onOffTimers } from '../../../things/kits/timers'
import type { Thing } from '../../../things/model/Thing'
import { FirmWareFunctionConfig } from '../../../things/templates/FirmWareFunctionConfig'
import { oneOfChannels, switchType, defaultFeatures, withCycles } from '../switchType'
import { SMART_THINGS_SWITCH_PROTOCOL } from './SMART_THINGS_SWITCH_PROTOCOL'

/** The page for inching. Some firmware reports the inching of its one channel as single values, not as a list. */
const dynamicInchingScreen = ({ extra, fwVersion }: Thing) =>
  FirmWareFunctionConfig.getIsDynamicInching(extra.model ?? '', fwVersion)
    ? 'SingleInchingScreen'
    : 'MultiInchingScreen'

/** Creates a common socket or wall switch, which an iPhone's today widget can also show. */
const everyday = (type: Parameters<typeof switchType>[0]) =>
  switchType({
    ...type,
    features: [...(type.size ? defaultFeatures : withCycles), 'SHOW_ON_THE_IOS_TODAY_WIDGET', ...(type.features ?? [])],
  })
/**
 * `everyday` chooses the features by `size`: uiid 1 has none and gets `withCycles`, while uiid 2
 * has 2 channels and gets `defaultFeatures`. For uiid 6, `switchSettings` is spread first, so that
 * the other settings stay and only the inching page is set here.
 */
const common = [
  everyday({ uiid: 1, name: 'Socket', look: 'socket' }),
  everyday({ uiid: 2, name: 'Socket, 2 channels', size: 2, look: 'socket' }),
  everyday({ uiid: 3, name: 'Socket, 3 channels', size: 3, look: 'socket' }),
  everyday({ uiid: 4, name: 'Socket, 4 channels', size: 4, look: 'socket' }),
  everyday({ uiid: 6, name: 'Switch', ...oneOfChannels, settings: { ...switchSettings, dynamicInchingScreen } }),
  everyday({ uiid: 7, name: 'Switch, 2 channels', size: 2 }),
  everyday({ uiid: 8, name: 'Switch, 3 channels', size: 3 }),
  everyday({ uiid: 9, name: 'Switch, 4 channels', size: 4 }),
]

/** A switch with a SIM card, for places without Wi-Fi. */
const gsm = switchType({
  uiid: 24,
  name: '单通道协议GSM开关-default',
  printName: 'uiid_24_template',
  page: 'Uiid24_SingleChannel_DetailScreen',
  device: { wave: ['gsm'] },
  list: oneChannelItemsWithQuietRow,
  timers: onOffTimers,
  features: ['PULSE', 'START_UP', 'PUSH_NOTIFY', 'SHOW_ON_THE_APPLE_WATCH', 'ICCID_ABILITY'],
})

/** A partner's socket. Only reached through the partner's cloud, without timers. */
const smartThings = switchType({
  uiid: 187,
  name: 'SmartThings开关插座-default',
  look: 'socket',
  page: 'Uiid187_SmartThingsSingleChannel_DetailScreen',
  pageProps: { isCameraBindAble: false, maskWave: 'smartthings' },
  protocol: SMART_THINGS_SWITCH_PROTOCOL,
  device: { requestPriority: { wifi: 10 } },
  list: statelessItems,
  timers: undefined,
  scenes: undefined,
  features: [],
  settings: { shortCutSettingForbidden: true, operateRecordTemplate: onOffRecords },
})

/**
 * `as const` keeps 'zigbee' a literal type. Without it the array would widen to `string[]`.
 */
const device = { wave: ['zigbee'] } as const
const features = ['START_UP', 'PUSH_NOTIFY', 'ZIGBEE_SUB_DEV_REPORT_RSSI'] as const
const page = 'Zigbee_MultipleChannel_DetailScreen'
/**
 * Only for switches with 2 to 4 channels. The one with a single channel takes `device` and
 * `features` by themselves, because it uses `oneChannelInHub` and doesn't name this page.
 */
const several = { page, device, features, more: channelsInHub } as const
/** Switches behind a hub. */
const zigbee = [
  switchType({ uiid: 1256, name: 'Zigbee switch', ...oneOfChannels, device, features, more: oneChannelInHub }),
  switchType({ uiid: 2256, name: 'Zigbee switch, 2 channels', size: 2, ...several }),
  switchType({ uiid: 3256, name: 'Zigbee switch, 3 channels', size: 3, ...several }),
  switchType({ uiid: 4256, name: 'Zigbee switch, 4 channels', size: 4, ...several }),
]

/**
 * Lists are spread and single types are put in as they are, which keeps the result flat. Each
 * `uiid` must stay unique, as it tells the types apart.
 */
export default [...common, gsm, smartThings, ...zigbee]
