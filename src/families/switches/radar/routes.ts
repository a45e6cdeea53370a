import type { Thing } from '../../../things/model/Thing'
import type { Effective, RadarMode, TimeRange } from './protocol'

declare module '../../../core/module' {
  interface Routes {
    /** Lists the radar modes of a switch: what it does when a person is near. */
    RadarModeSettingScreen: { thing: Thing }
    RadarModeDetailScreen: { thing: Thing; mode: RadarMode; title: string }
    /** Sets when a radar mode is active: always, or on some days and hours. */
    RadarEffectiveDetailScreen: {
      effectItem: Effective
      /** Time zone of the ranges, in hours. The phone's zone if absent. */
      timeZone?: number
      /** Saves the changed record; the page stays open if this returns false. */
      effectDetailCallBack(record: Effective): unknown
    }
    RadarEffectiveTimeRangeScreen: { effIndex: readonly TimeRange[]; callBack(effIndex: TimeRange[]): void }
  }
}
export const radarPages = {
  RadarModeSettingScreen: () => import('./RadarModeSettingScreen'),
  RadarModeDetailScreen: () => import('./RadarModeDetailScreen'),
  RadarEffectiveDetailScreen: () => import('./RadarEffectiveDetailScreen'),
  RadarEffectiveTimeRangeScreen: () => import('./RadarEffectiveTimeRangeScreen'),
}
