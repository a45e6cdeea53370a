/*
 * Lists the Zigbee lights by `uiid`, each with its page, its protocol and its scene actions. All
 * entries start from the same `zigbee` base and add what differs. The scene actions come from one
 * module that is imported on demand, through `later`.
 */
import { oneChannelInHub } from '../../../things/kits/lists'
import { later } from '../../../things/templates/later'
import { lightTimers } from '../shared/lightActions'
import { lightType } from '../shared/lightType'
import { powerOnLight } from '../shared/powerOnLight'
import { ZIGBEE_TUNABLE_LIGHT_PROTOCOL, ZIGBEE_WHITE_LIGHT_PROTOCOL } from './tunable'
import { colorForms, whiteForms } from './forms'
import { ZIGBEE_P_7008_LIGHT_PROTOCOL, ZIGBEE_P_7009_LIGHT_PROTOCOL } from './ZIGBEE_P_7009_LIGHT_PROTOCOL'

const device = { wave: ['zigbee'], requestPriority: { wifi: 10 } } as const
const features = ['START_UP', 'PUSH_NOTIFY', 'ZIGBEE_SUB_DEV_REPORT_RSSI'] as const
/**
 * Spread first in each entry, so a change here reaches all these lights, and an entry can still
 * override a field.
 */
const zigbee = { device, features, more: oneChannelInHub }

/**
 * The import runs when it is first called, not when this list loads. Later calls get the same
 * module.
 */
const scenes = () => import('./scenes')

/**
 * Shared by 7008 and 7009, the entries that also have timers.
 */
const powerOnOffOtherOperators = powerOnLight('DIYPowerOnOffScreen7009')

/**
 * 3258 and 7009 use the same protocol and the same `colors`, so a change to either affects both.
 * They differ in page, settings and timers.
 */
export default [
  lightType({
    ...zigbee,
    uiid: 1257,
    name: 'Zigbee light',
    page: 'DimmableLight_DetailScreen',
    protocol: ZIGBEE_WHITE_LIGHT_PROTOCOL,
    scenes: later(async () => (await scenes()).dimming),
  }),
  lightType({
    ...zigbee,
    uiid: 1258,
    name: 'Zigbee light, warm to cold',
    page: 'Uiid20007_ZigbeeTunableWhiteLight_DetailScreen',
    protocol: ZIGBEE_TUNABLE_LIGHT_PROTOCOL,
    scenes: later(async () => (await scenes()).tuning),
  }),
  lightType({
    ...zigbee,
    uiid: 3258,
    name: 'Zigbee light, colours',
    page: 'Uiid3258_ZigbeeColorLight_DetailScreen',
    protocol: ZIGBEE_P_7009_LIGHT_PROTOCOL,
    scenes: later(async () => (await scenes()).colors),
  }),
  lightType({
    ...zigbee,
    uiid: 7008,
    name: 'Zigbee light, whites and scenes',
    page: 'Uiid7008_WhiteLight_DetailScreen',
    protocol: ZIGBEE_P_7008_LIGHT_PROTOCOL,
    settings: { powerOnOffOtherOperators },
    timers: lightTimers(whiteForms),
    scenes: later(async () => (await scenes()).whites),
  }),
  lightType({
    ...zigbee,
    uiid: 7009,
    name: 'Zigbee light, colours and scenes',
    page: 'Uiid7009_ColorLight_DetailScreen',
    protocol: ZIGBEE_P_7009_LIGHT_PROTOCOL,
    settings: { powerOnOffOtherOperators },
    timers: lightTimers(colorForms),
    scenes: later(async () => (await scenes()).colors),
  }),
]
