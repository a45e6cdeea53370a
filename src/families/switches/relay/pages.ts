import type { Module } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'
import type { MotorSettings, SwitchReversals, SwitchTypes } from './workMode'

declare module '../../../core/module' {
  interface Routes {
    WorkModeSelectScreen: { thing: Thing }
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
  }
}

/** Pages for what is connected to a relay, and for its wall switch. */
export const relayPages: Module['screens'] = {
  WorkModeSelectScreen: () => import('./WorkModeSelectScreen'),
  M8UnSelectWorkModeScreen: () => import('./M8UnSelectWorkModeScreen'),
  SwitchModeSettingScreen: () => import('./SwitchModeSettingScreen'),
  MotorModeSettingScreen: () => import('./MotorModeSettingScreen'),
  StrokeCalibrationScreen: () => import('./StrokeCalibrationScreen'),
}
