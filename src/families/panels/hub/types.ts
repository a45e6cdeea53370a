/*
 * Describes several kinds of hub as template rows, told apart by `uiid`. `hubType` supplies what
 * they share, and each row adds its page and replaces defaults where it differs. Two kinds can
 * share a page, as 66 and 111 do.
 */
import { hubItems, isOnLanOrAir } from '../../../things/kits/hub/countLine'
import { type DeviceType, deviceType } from '../../../things/kits/deviceType'
import { onOffRecords, onOffSettings } from '../../../things/kits/settings'
import { onOffTimers } from '../../../things/kits/timers'
import { HubPicture } from '../../../things/templates/pictures'
import type { TemplateRow } from '../../../things/templates/template'
import { ZIGBEE_MAIN_DEVICE_PROTOCOL } from './protocol'

/**
 * Used by the rows that give no `list`; 96 and 20000 replace it with plain `hubItems()`.
 */
const nearItems = hubItems({ isNear: isOnLanOrAir })

/**
 * `...type` follows the defaults, so a row's value replaces a default as a whole: `device: {}` of
 * 149 drops `isZigbee`. Settings are merged instead, so `supportShareSubDevice` stays true unless
 * a row sets it. Without a `printName`, 66 gets "uiid_66_template".
 */
const hubType = (type: Omit<DeviceType, 'protocol' | 'icon' | 'list'> & Partial<DeviceType>): TemplateRow =>
  deviceType({
    printName: `uiid_${type.uiid}_template`,
    protocol: ZIGBEE_MAIN_DEVICE_PROTOCOL,
    icon: HubPicture,
    list: nearItems,
    device: { isZigbee: true },
    ...type,
    settings: { supportShareSubDevice: true, ...type.settings },
  })

/** Hubs that only connect Zigbee devices. */
export default [
  hubType({
    uiid: 96,
    name: 'Zigbee hub',
    page: 'Uiid96_ZigbeeMainDevice_DetailScreen',
    list: hubItems(),
    settings: onOffSettings,
    timers: onOffTimers,
  }),
  hubType({
    uiid: 66,
    name: 'Zigbee hub, first kind',
    page: 'Uiid66_ZigbeeMainDevice_DetailScreen',
    settings: onOffSettings,
  }),
  hubType({
    uiid: 111,
    name: 'Zigbee hub of a partner',
    page: 'Uiid66_ZigbeeMainDevice_DetailScreen',
    settings: onOffSettings,
  }),
  hubType({
    uiid: 149,
    name: 'Smart gateway',
    printName: 'template_uiid_149',
    page: 'Uiid149_SmartGateway_DetailScreen',
    device: {},
    settings: { userSettingNotSupportShareSubDevice: true, operateRecordTemplate: onOffRecords },
    timers: onOffTimers,
    features: ['SHAREDEVICE_SELFSELECT_SUBDEVICE'],
  }),
  hubType({
    uiid: 20000,
    name: 'Home server',
    page: 'Uiid20000_ZigbeeMainDevice_DetailScreen',
    pageProps: { maskHiddenBtn: true },
    list: hubItems(),
    device: { wave: ['main-home-assistant', 'wifi'], isZigbee: true },
    settings: { hiddenOTAComp: true, ...onOffSettings },
    timers: onOffTimers,
  }),
] satisfies TemplateRow[]
