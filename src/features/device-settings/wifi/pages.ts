import type { Module } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'

declare module '../../../core/module' {
  interface Routes {
    SwitchWIFISettingScreen: { thing: Thing }
  }
}

export const wifiPages: Module['screens'] = {
  SwitchWIFISettingScreen: () => import('./SwitchWIFISettingScreen'),
}
