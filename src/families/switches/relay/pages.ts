import type { Module } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'
import type { MotorSettings, SwitchReversals, SwitchTypes } from './workMode'

declare module '../../../core/module' {
  interface Routes {
    /** Chooses what is connected to a relay: lamps, a motor, or devices to measure. */
    WorkModeSelectScreen: { thing: Thing }
    /** Shown in place of a relay's page until its owner has chosen this. */
    M8UnSelectWorkModeScreen: { thing: Thing }
    SwitchModeSettingScreen: {
      thing: Thing
      outlet: number
      swMode: SwitchTypes
      swReverse: SwitchReversals
      switchModeCallBack: ((swMode: SwitchTypes, swReverse: SwitchReversals) => void) | null
    }
    /** Sets how the motor's wall switch works, and which way the motor turns. */
    MotorModeSettingScreen: {
      thing: Thing
      motorSwMode: number
      MOTOR_SW_REVERSE: number
      OUTPUT_REVERSE: number
      motorModeCallBack(settings: MotorSettings): void
    }
    /** Makes the motor move all the way once, to learn its range. */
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
