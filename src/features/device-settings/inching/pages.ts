import type { Module } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'

export interface InchingParams {
  thing: Thing
  /** It goes to a state of choice for that moment, not just on. */
  supportAction?: boolean
  supportHour?: boolean
}

declare module '../../../core/module' {
  interface Routes {
    SingleInchingScreen: InchingParams
    MultiInchingScreen: InchingParams
    MultiInchingOpenScreen: InchingParams
    InchingSelectTimeScreen: {
      title: string
      /** Milliseconds, as is what comes back. */
      defaultTime: number
      /** The caller's own, handed back. */
      id?: number
      /** Between two rows of seconds. */
      secondStep?: number
      supportHour?: boolean
      onSubmitTime(time: number, id: number): void
    }
  }
}

const several = () => import('./MultiInchingScreen')

export const inchingPages: Module['screens'] = {
  SingleInchingScreen: () => import('./SingleInchingScreen'),
  MultiInchingScreen: several,
  MultiInchingOpenScreen: several,
  InchingSelectTimeScreen: () => import('./InchingSelectTimeScreen'),
}
