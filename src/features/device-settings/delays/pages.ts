import type { Module } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'

declare module '../../../core/module' {
  interface Routes {
    /** Sets a countdown, after which the device turns on or off. */
    BleSettingDelayScreen: { thing: Thing; outlet?: number }
    /** Another name of `BleSettingDelayScreen`. */
    BleSettingDelayOperateScreen: { thing: Thing; outlet?: number }
    /** Chooses whether the device turns on or off after the countdown. */
    BleSettingDelayOperatorScreen: {
      thing: Thing
      initSwitch: 'on' | 'off'
      /** Gets 1 for on and 0 for off. */
      saveFunc?(action: 0 | 1): void
    }
    BLEDelaySettingRecordScreen: { thing: Thing }
  }
}

const loadCountdownScreen = () => import('./BleSettingDelayScreen')

export const delayPages: Module['screens'] = {
  BleSettingDelayScreen: loadCountdownScreen,
  BleSettingDelayOperateScreen: loadCountdownScreen,
  BleSettingDelayOperatorScreen: () => import('./BleSettingDelayOperatorScreen'),
  BLEDelaySettingRecordScreen: () => import('./BLEDelaySettingRecordScreen'),
}
