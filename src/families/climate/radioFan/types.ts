/*
 * Registers the three radio fans, each with its uiid, page and protocol; `radioFanType` fills in
 * what they share. Only the one with `keys` gets a row of several channels in device lists.
 */
import { I18n } from '../../../core/texts/I18n'
import { onOffRecords } from '../../../things/kits/settings'
import { CEILING_FAN_PROTOCOL } from './ceiling/CEILING_FAN_PROTOCOL'
import { BLUETOOTH_FAN_LIGHT_PROTOCOL, BLUETOOTH_LIGHT_PROTOCOL } from './keys/BLUETOOTH_LIGHT_PROTOCOL'
import { radioFanType } from './radioFanType'

/**
 * The order must match `listKeys` of the protocol, because one index picks both the name and the
 * command: 3 is `LIGHT_OFF` here and `light_close` there. An index outside the list gets an empty
 * name.
 */
const keyNames = ['FAN_ON', 'FAN_OFF', 'LIGHT_ON', 'LIGHT_OFF'] as const

export default [
  radioFanType({
    uiid: 152,
    name: '风扇灯, whole remote',
    page: 'Uiid152_FanLight_DetailScreen',
    protocol: BLUETOOTH_LIGHT_PROTOCOL,
  }),
  radioFanType({
    uiid: 169,
    name: '风扇灯, small remote',
    page: 'Uiid169_Fan_Light_DetailScreen',
    protocol: BLUETOOTH_FAN_LIGHT_PROTOCOL,
    keys: { size: keyNames.length, getSwitchName: (index) => (keyNames[index] ? I18n.t(keyNames[index]) : '') },
    settings: { powerOnOffScreen: 'SingleBluetoothPowerOnScreen', operateRecordTemplate: onOffRecords },
    features: ['START_UP'],
  }),
  radioFanType({
    uiid: 189,
    name: 'Ceiling fan with light',
    page: 'Uiid189_CeilingFan_DetailScreen',
    protocol: CEILING_FAN_PROTOCOL,
    features: [
      'FAN_FUNCTION_CHECK_OR_NOT',
      'LIGHT_EFFECT',
      'FAN_LIGHT',
      'FAN_TEMPERATURE',
      'WIND_DEFLECTOR',
      'AUXILIARY_LIGHT_LAMP',
    ],
  }),
]
