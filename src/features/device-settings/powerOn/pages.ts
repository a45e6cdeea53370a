import type { Module } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'
import type { PowerOnAbilities } from './powerOn'

declare module '../../../core/module' {
  interface Routes {
    /** For devices with one channel … */
    SingleDevicePowerOnScreen: { thing: Thing } & PowerOnAbilities
    /** … with several channels … */
    MultipleDevicePowerOnSelectScreen: { thing: Thing } & PowerOnAbilities
    /** … and for Bluetooth devices that never report their state. */
    SingleBluetoothPowerOnScreen: { thing: Thing }
  }
}

/** Pages that choose what a device does when its power comes back. */
export const powerOnPages: Module['screens'] = {
  SingleDevicePowerOnScreen: () => import('./SingleDevicePowerOnScreen'),
  MultipleDevicePowerOnSelectScreen: () => import('./MultipleDevicePowerOnSelectScreen'),
  SingleBluetoothPowerOnScreen: () => import('./SingleBluetoothPowerOnScreen'),
}
