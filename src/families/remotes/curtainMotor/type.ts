/*
 * Declares the battery motor as a device type behind a Zigbee hub. It brings its own protocol but
 * shares its timers and scenes with the Zigbee curtain, and the scenes are loaded only when asked
 * for.
 */
import { deviceType } from '../../../things/kits/deviceType'
import { motorOf } from '../../../things/kits/motor/drive'
import { motorInHub, motorItems } from '../../../things/kits/motor/lists'
import { moving } from '../../../things/kits/motor/moving'
import { motorTemplate } from '../../../things/kits/motor/motorTemplate'
import { later } from '../../../things/templates/later'
import { motionTimers } from '../zigbeeCurtain/timers'
import { CURTAIN_MOTOR_PROTOCOL } from './protocol'

const { icon, more } = motorTemplate('shutter')

/** Motor for curtains, blinds and awnings. */
export default deviceType({
  uiid: 7015,
  name: 'Curtain motor',
  page: 'Uiid7015_CurtainMotor_DetailScreen',
  protocol: CURTAIN_MOTOR_PROTOCOL,
  icon,
  list: motorItems,
  device: { wave: ['zigbee'], requestPriority: { wifi: 10 } },
  features: [
    'INITIAL_SETUP',
    'CURTAIN_PREFERENCE',
    'CURTAIN_BATTERY_CONTROL',
    'GATEWAY_CONTROL_SUB_DEVICE_TIMER',
    'MOTOR_REVERSAL',
    'ZIGBEE_SUB_DEV_REPORT_RSSI',
  ],
  timers: motionTimers,
  scenes: later(async () => (await import('../zigbeeCurtain/scenes')).motorScenes),
  more: {
    ...more,
    ...motorInHub,
    // Picks the icon by what the motor moves, so two devices of this type can look different: a
    // reported type 9 has the kind 'screen' and gets `moving.screen`. Without a motor of this
    // protocol it returns undefined and names no icon of its own.
    getIcon(thing) {
      const motor = motorOf(thing)
      return motor instanceof CURTAIN_MOTOR_PROTOCOL ? moving[motor.kind] : undefined
    },
  },
})
