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
    /** Sets inching for a device with one channel … */
    SingleInchingScreen: InchingParams
    /** … or for each of several channels. */
    MultiInchingScreen: InchingParams
    /** Another name of `MultiInchingScreen`. */
    MultiInchingOpenScreen: InchingParams
    /** Chooses the time after which the device switches back. */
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

/** Pages for inching. */
export const inchingPages: Module['screens'] = {
  SingleInchingScreen: () => import('./SingleInchingScreen'),
  MultiInchingScreen: loadSeveralChannelsScreen,
  MultiInchingOpenScreen: loadSeveralChannelsScreen,
  InchingSelectTimeScreen: () => import('./InchingSelectTimeScreen'),
}
