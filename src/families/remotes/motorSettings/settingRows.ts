/*
 * Builds the settings rows that doors and curtains add to a device's page. Each row written out
 * here pairs a screen with a `when` test that decides whether the thing shows it. Three rows
 * depend on one named feature, while the curtain type and the presets look at the state of the
 * thing's protocol.
 */
import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { has, opens } from '../../../things/settings/rows'
import type { SettingItem } from '../../../things/settings/SettingItem'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { CURTAIN_PROTOCOL } from '../curtain/protocol'
import { ownRows } from './ownRows'
import { getKind } from '../zigbeeCurtain/kinds'
import { ZIGBEE_CURTAIN_PROTOCOL } from '../zigbeeCurtain/protocol'

/** Places mean something once the ends are known. */
const hasPlaces = (thing: Thing): boolean =>
  DeviceFunctionCreator.isSupportCurtainPreference(thing) &&
  (stateOf(thing, CURTAIN_PROTOCOL)?.isCalibrated() ?? Boolean(thing.protocol.canPercentControl?.()))

/**
 * `satisfies` checks the rows against `SettingItem` and types the `thing` parameter of the
 * callbacks. The rows of `ownRows` come last in the array.
 */
export default [
  {
    section: 'device',
    at: 410,
    label: 'DOOR_MOTOR',
    when: has('supportMotorSetting'),
    ...opens('RollingDoorMotorFunctionScreen'),
  },
  {
    section: 'device',
    at: 420,
    label: 'CURTAIN_TYPE',
    // `stateOf` finds nothing for a thing with another protocol, which hides the row. A group
    // stays without it even when the protocol fits.
    when: (thing) => Boolean(stateOf(thing, ZIGBEE_CURTAIN_PROTOCOL)) && !thing.groupThing,
    ...opens('CurtainTypeSettingScreen', { value: (thing) => I18n.t(`CURTAIN_KIND_${getKind(thing)}`) }),
  },
  { section: 'device', at: 430, label: 'MOTOR_PRESETS', when: hasPlaces, ...opens('PercentSettingScreen') },
  {
    section: 'device',
    at: 440,
    label: 'DOOR_PAIR',
    when: has('bleRemoteDeviceParingSetting'),
    ...opens('BleRemoteDevicePairScreen'),
  },
  {
    section: 'device',
    at: 450,
    label: 'CLEAR_REMOTES',
    when: has('clearAllRemoteControlDeviceSetting'),
    ...opens('ClearAllRemoteControlScreen'),
  },
  ...ownRows,
] satisfies SettingItem[]
