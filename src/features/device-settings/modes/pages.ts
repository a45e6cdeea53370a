import type { Module } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'
import type { MotorSettings, SwitchReversals, SwitchTypes } from './workMode'

declare module '../../../core/module' {
  interface Routes {
    TriggerModeScreen: { thing: Thing }
    TriggerChooseModeScreen: { thing: Thing }
    DetachRelayScreen: { thing: Thing }
    BtnPilotLampScreen: { thing: Thing }
    WorkModeSelectScreen: { thing: Thing }
    W68TWorkModeSelectScreen: { thing: Thing }
    M8UnSelectWorkModeScreen: { thing: Thing }
    SwitchModeSettingScreen: {
      thing: Thing
      outlet: number
      swMode: SwitchTypes
      swReverse: SwitchReversals
      switchModeCallBack: ((swMode: SwitchTypes, swReverse: SwitchReversals) => void) | null
    }
    MotorModeSettingScreen: {
      thing: Thing
      motorSwMode: number
      MOTOR_SW_REVERSE: number
      OUTPUT_REVERSE: number
      motorModeCallBack(settings: MotorSettings): void
    }
    StrokeCalibrationScreen: { thing: Thing }
    SwitchGradientScreen: { thing: Thing }
    DeviceSlowStartScreen: { thing: Thing }
  }
}

export const modePages: Module['screens'] = {
  TriggerModeScreen: () => import('./TriggerModeScreen'),
  TriggerChooseModeScreen: () => import('./TriggerChooseModeScreen'),
  DetachRelayScreen: () => import('./DetachRelayScreen'),
  BtnPilotLampScreen: () => import('./BtnPilotLampScreen'),
  WorkModeSelectScreen: () => import('./WorkModeSelectScreen'),
  W68TWorkModeSelectScreen: () => import('./W68TWorkModeSelectScreen'),
  M8UnSelectWorkModeScreen: () => import('./M8UnSelectWorkModeScreen'),
  SwitchModeSettingScreen: () => import('./SwitchModeSettingScreen'),
  MotorModeSettingScreen: () => import('./MotorModeSettingScreen'),
  StrokeCalibrationScreen: () => import('./StrokeCalibrationScreen'),
  SwitchGradientScreen: () => import('./SwitchGradientScreen'),
  DeviceSlowStartScreen: () => import('./DeviceSlowStartScreen'),
}
