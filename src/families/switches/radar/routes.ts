import type { Thing } from '../../../things/model/Thing'
import type { Effective, RadarMode, TimeRange } from './protocol'

declare module '../../../core/module' {
  interface Routes {
    RadarModeSettingScreen: { thing: Thing }
    RadarModeDetailScreen: { thing: Thing; mode: RadarMode; title: string }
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
/** Pages for what a switch does when its radar notices a person. */
export const radarPages = {
  RadarModeSettingScreen: () => import('./RadarModeSettingScreen'),
  RadarModeDetailScreen: () => import('./RadarModeDetailScreen'),
  RadarEffectiveDetailScreen: () => import('./RadarEffectiveDetailScreen'),
  RadarEffectiveTimeRangeScreen: () => import('./RadarEffectiveTimeRangeScreen'),
}
