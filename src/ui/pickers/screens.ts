import type { ReactNode } from 'react'
import type { Module, ScreenNavigation } from '../../core/module'
import type { TimeInfo, TimerType } from './timeInfo'
import type { WheelsProps } from './Wheels'

/** One option of `ArrayPickerScreen`. Further properties are handed back with it. */
export interface ArrayOption {
  name: string
  desc?: string
  value?: any
  isSelect?: boolean
  /** When the option applies. */
  effective?: object
}

declare module '../../core/module' {
  interface Routes {
    ArrayPickerScreen: {
      title?: string
      /** Key of the setting for which an option is chosen. */
      key?: string
      options: readonly ArrayOption[]
      /** Only one option can be chosen. */
      isSingle?: boolean
      /** Whether a press on a chosen entry clears it. */
      cannelable?: boolean
      /** The screen closes, unless this returns exactly true. */
      onSubmitData(options: ArrayOption[]): unknown
    }
    TimePickerScreen:
      | {
          title?: string
          /** The record that is edited and handed back. */
          defaultTimeObj?: TimeInfo
          hiddenRepeat?: boolean
          hiddenWeekPicker?: boolean
          timerType?: TimerType
          minuteStep?: number
          secondStep?: number
          hourSum?: number
          /** The time shown first, in place of the record's. */
          navigateValue?: string
          /** Gets the record, and must close the picker. */
          onSubmitTime?(info: TimeInfo, navigation: ScreenNavigation): void
          /** The save of a screen that extends the picker. */
          onRightComponentPress?(navigation: ScreenNavigation): void
          /** Set by the screen. */
          save?(navigation: ScreenNavigation): void
          /** Set by the screen. */
          isChanged?: boolean
        }
      | undefined
    WeekPickerScreen:
      | {
          title?: string
          /** Day numbers: 1 is Sunday, 7 is Saturday. */
          defaultSelect?: readonly number[]
          onSubmitWeeks?(days: number[]): void
        }
      | undefined
    ScrollPickerScreen: {
      headerCenterText?: string
      headerRightText?: string
      pickerProps: Pick<WheelsProps, 'list' | 'value' | 'proportion'>
      /** Shown under the wheels. */
      absoluteComponents?: ReactNode
      _onHeaderRight(picked: { value: number[]; navigation: ScreenNavigation }): void
    }
  }
}

export const pickerScreens: Module['screens'] = {
  TimePickerScreen: () => import('../spare/TimePickerScreen'),
  WeekPickerScreen: () => import('../spare/WeekPickerScreen'),
  ScrollPickerScreen: () => import('../spare/ScrollPickerScreen'),
  ArrayPickerScreen: () => import('./ArrayPickerScreen'),
}
