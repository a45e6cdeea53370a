import type { Module } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'

declare module '../../../core/module' {
  interface Routes {
    /** Chooses how the device reacts to its wired switch. */
    TriggerModeScreen: { thing: Thing }
    /** Leads to `TriggerModeScreen` and `DetachRelayScreen`. */
    TriggerChooseModeScreen: { thing: Thing }
    /** Sets whether the wired switch only reports presses, without switching the relay. */
    DetachRelayScreen: { thing: Thing }
    BtnPilotLampScreen: { thing: Thing }
    /** Sets how long a light takes to fade in and out. */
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
