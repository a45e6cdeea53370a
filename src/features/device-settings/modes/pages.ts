import type { Module } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'

declare module '../../../core/module' {
  interface Routes {
    TriggerModeScreen: { thing: Thing }
    TriggerChooseModeScreen: { thing: Thing }
    DetachRelayScreen: { thing: Thing }
    BtnPilotLampScreen: { thing: Thing }
    SwitchGradientScreen: { thing: Thing }
  }
}

export const modePages: Module['screens'] = {
  TriggerModeScreen: () => import('./TriggerModeScreen'),
  TriggerChooseModeScreen: () => import('./TriggerChooseModeScreen'),
  DetachRelayScreen: () => import('./DetachRelayScreen'),
  BtnPilotLampScreen: () => import('./BtnPilotLampScreen'),
  SwitchGradientScreen: () => import('./SwitchGradientScreen'),
}
