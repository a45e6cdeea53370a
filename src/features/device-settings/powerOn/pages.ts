/*
 * Declares the params of the three power-on pages and maps each route to a dynamic import, so a
 * page's code is loaded when its function is called.
 */
import type { Module } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'
import type { PowerOnAbilities } from './powerOn'

declare module '../../../core/module' {
  interface Routes {
    /**
     * The abilities travel with the route, as the page derives its choices from them.
     */
    SingleDevicePowerOnScreen: { thing: Thing } & PowerOnAbilities
    MultipleDevicePowerOnSelectScreen: { thing: Thing } & PowerOnAbilities
    /** For Bluetooth devices that never report their state. */
    SingleBluetoothPowerOnScreen: { thing: Thing }
  }
}

export const powerOnPages: Module['screens'] = {
  SingleDevicePowerOnScreen: () => import('./SingleDevicePowerOnScreen'),
  MultipleDevicePowerOnSelectScreen: () => import('./MultipleDevicePowerOnSelectScreen'),
  SingleBluetoothPowerOnScreen: () => import('./SingleBluetoothPowerOnScreen'),
}
