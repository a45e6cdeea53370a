/*
 * Sets up the limit pages for different kinds of device by calling limitPage with a plan. The
 * plans differ in which limits they have and where the allowed ranges come from. With
 * getModuleRange and getAmmeterRange there is always a range, while getThreshold and getFlatRange
 * may return undefined, and then the page shows no limits.
 */
import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { limitPage } from './limitPage'
import { getAmmeterRange, getFlatRange, getModuleRange, getThreshold } from './ranges'

const anyLimit = 'SATISFY_ANY_CONDITION_CLOSE'

/**
 * Neither the plan nor the route names an outlet, so this page reads and writes channel 0.
 */
export const SocketLimitsScreen = limitPage({
  title: 'POWER_SOCLET_ALARM_TITLE',
  note: anyLimit,
  keys: ['maxAP', 'minAP', 'maxV', 'maxC'],
  getRange: getModuleRange,
  input: 'OverloadProtectInputScreen',
  lan: mdnsPath.LAN_CONTROL_OVERLOAD,
})
/** The limits of one channel of a relay. A motor is connected to both, which then get the same limits. */
export const RelayLimitsScreen = limitPage({
  title: 'POWER_SOCLET_ALARM_TITLE',
  note: anyLimit,
  keys: ['maxAP', 'minAP', 'maxV', 'minV', 'maxC'],
  getRange: getModuleRange,
  input: 'OverloadProtectInputScreen',
  outlets: [0, 1],
})
/**
 * The only plan with hasDelay, which makes readLimits fill delayTime and the page add a row for
 * it.
 */
export const AmmeterLimitsScreen = limitPage({
  title: 'POWER_SOCLET_ALARM_TITLE',
  note: anyLimit,
  keys: ['maxAP', 'minAP', 'maxV', 'minV', 'maxC'],
  getRange: getAmmeterRange,
  input: 'OverloadProtectInputScreen',
  hasDelay: true,
})
/** The limits of devices that report the allowed range of each limit. */
export const ReportedRangeLimitsScreen = limitPage({
  title: 'PROTECTION_SETTINGS',
  isExplained: true,
  keys: ['maxAP', 'minAP', 'maxV', 'minV', 'maxC', 'minC'],
  always: ['maxAP', 'maxC'],
  getRange: getThreshold,
  input: 'ZfeM8OverloadInputScreen',
  getNote: (thing, quantity) =>
    quantity === 'C' && DeviceFunctionCreator.isSupportFormateKwhDataByFourChars(thing)
      ? 'PROTECTION_SETTING_TIPS'
      : undefined,
})
export const HubSwitchLimitsScreen = limitPage({
  title: 'PROTECTION_SETTINGS',
  note: anyLimit,
  keys: ['maxAP', 'minAP', 'maxV', 'minV', 'maxC'],
  getRange: getFlatRange,
  input: 'ZfeM8OverloadInputScreen',
})
