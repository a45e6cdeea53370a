import type { Module } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'
import type { Effects, SettingType } from './effects'

declare module '../../../core/module' {
  interface Routes {
    /** Chooses whether a wall switch turns its own channels on and off, or drives a motor. */
    W68TWorkModeSelectScreen: { thing: Thing }
    AmbientLightModelSelectScreen: { thing: Thing }
    /** The switch's light, sound and vibration, and its quiet hours. */
    DevicePersonaliseScreen: { thing: Thing }
    DevicePersonaliseSettingScreen: { thing: Thing; type: SettingType; title: string }
    /** Chooses the sides on which the status light shines. */
    LightPositionScreen: { effects: Effects; saveCallback(top: number, below: number): void }
  }
}

export const wallPages: Module['screens'] = {
  W68TWorkModeSelectScreen: () => import('./W68TWorkModeSelectScreen'),
  AmbientLightModelSelectScreen: () => import('./AmbientLightModelSelectScreen'),
  DevicePersonaliseScreen: () => import('./DevicePersonaliseScreen'),
  DevicePersonaliseSettingScreen: () => import('./DevicePersonaliseSettingScreen'),
  LightPositionScreen: () => import('./LightPositionScreen'),
}
