import type { Module } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'

/** Params of the pages for inching: the device switches back by itself after a set time. */
export interface InchingParams {
  thing: Thing
  /** Whether the user can choose the state that the device has for that time. */
  supportAction?: boolean
  /** Whether the time can be longer than an hour. */
  supportHour?: boolean
}

declare module '../../../core/module' {
  interface Routes {
    SingleInchingScreen: InchingParams
    MultiInchingScreen: InchingParams
    /** Another name of `MultiInchingScreen`. */
    MultiInchingOpenScreen: InchingParams
    InchingSelectTimeScreen: {
      title: string
      /** In milliseconds, as is the answer. */
      defaultTime: number
      /** Passed on to `onSubmitTime` unchanged. */
      id?: number
      /** The step between two rows, in seconds. */
      secondStep?: number
      supportHour?: boolean
      onSubmitTime(time: number, id: number): void
    }
  }
}

const loadSeveralChannelsScreen = () => import('./MultiInchingScreen')

export const inchingPages: Module['screens'] = {
  SingleInchingScreen: () => import('./SingleInchingScreen'),
  MultiInchingScreen: loadSeveralChannelsScreen,
  MultiInchingOpenScreen: loadSeveralChannelsScreen,
  InchingSelectTimeScreen: () => import('./InchingSelectTimeScreen'),
}
