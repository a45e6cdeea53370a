import type { Module } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'
import type { Effects, SettingType } from './effects'

declare module '../../../core/module' {
  interface Routes {
    W68TWorkModeSelectScreen: { thing: Thing }
    AmbientLightModelSelectScreen: { thing: Thing }
    DevicePersonaliseScreen: { thing: Thing }
    DevicePersonaliseSettingScreen: { thing: Thing; type: SettingType; title: string }
    LightPositionScreen: { effects: Effects; saveCallback(top: number, below: number): void }
  }
}

/** The settings pages of wall switches: what they control, and their lights. */
export const wallPages: Module['screens'] = {
  W68TWorkModeSelectScreen: () => import('./W68TWorkModeSelectScreen'),
  AmbientLightModelSelectScreen: () => import('./AmbientLightModelSelectScreen'),
  DevicePersonaliseScreen: () => import('./DevicePersonaliseScreen'),
  DevicePersonaliseSettingScreen: () => import('./DevicePersonaliseSettingScreen'),
  LightPositionScreen: () => import('./LightPositionScreen'),
}
