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

/** Settings pages for how a device's buttons, relays and small lights work, by route. */
export const modePages: Module['screens'] = {
  TriggerModeScreen: () => import('./TriggerModeScreen'),
  TriggerChooseModeScreen: () => import('./TriggerChooseModeScreen'),
  DetachRelayScreen: () => import('./DetachRelayScreen'),
  BtnPilotLampScreen: () => import('./BtnPilotLampScreen'),
  SwitchGradientScreen: () => import('./SwitchGradientScreen'),
}
