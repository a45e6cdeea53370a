import { ZigbeeSubDeviceProtocolBase } from '../../../things/kits/ZigbeeSubDeviceProtocolBase'
import type { HasReadings } from '../../../things/protocol/abilities'
import { reported, reportedNumber, reportedText } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import { getScheduleParams, type ScheduleMap, type ScheduleNode, stringToSchedule } from './model'

/** "0" manual, "1" off except against frost, "2" by the weekly schedule. */
export type WorkMode = '0' | '1' | '2'
const targets = { 0: 'manTargetTemp', 1: 'ecoTargetTemp', 2: 'autoTargetTemp' } as const

/** A radiator valve. Its temperatures are tenths of a degree. */
export class THERMOSTAT_7017_PROTOCOL extends ZigbeeSubDeviceProtocolBase implements HasReadings {
  @reportedText accessor workMode: WorkMode | undefined
  /** "1" while it heats. */
  @reportedText accessor workState: string | undefined
  @reportedNumber accessor temperature: number | undefined
  /** The targets of the three modes; `ecoTargetTemp` is the one against frost. */
  @reportedNumber accessor manTargetTemp: number | undefined
  @reportedNumber accessor autoTargetTemp: number | undefined
  @reportedNumber accessor ecoTargetTemp: number | undefined
  /** The target in force. */
  @reportedNumber accessor curTargetTemp: number | undefined
  @reportedNumber accessor tempCorrection: number | undefined
  /** Whether the valve watches out for open windows. */
  @reported accessor windowSwitch: boolean | undefined
  @reported accessor childLock: boolean | undefined
  /** The weekly schedule: a text for each day, which `stringToSchedule` reads. */
  @reported accessor mon: string | undefined
  @reported accessor tues: string | undefined
  @reported accessor wed: string | undefined
  @reported accessor thur: string | undefined
  @reported accessor fri: string | undefined
  @reported accessor sat: string | undefined
  @reported accessor sun: string | undefined

  /** Whether the valve heats; its picture and card show that as "on". */
  isOn(): boolean {
    return this.workState !== undefined && this.workState !== '0'
  }
  /** Whether the valve follows its weekly schedule. */
  followsSchedule(): boolean {
    return this.workMode === '2'
  }
  getTargetTempValue(workMode: WorkMode | undefined): number | undefined {
    return this[targets[workMode ?? '0']]
  }
  /** Setting a target by hand also switches to manual mode. */
  getManualTargetTempParams(value: number): Params {
    return { workMode: '0', manTargetTemp: value }
  }
  getWorkModeParams(workMode: WorkMode): Params {
    return { workMode }
  }
  getEcoTargetTempParams(value: number): Params {
    return { ecoTargetTemp: value }
  }
  getTempCorrectionParams(value: number): Params {
    return { tempCorrection: value }
  }
  childLockToggle(childLock: boolean): Params {
    return { childLock: !childLock }
  }
  /** Converts a reported value for conditions of scenes, which count in degrees; the valve counts in tenths. */
  getFinalLocalValue(value: number, key: string): number | null {
    return key === 'temperature' ? value / 10 : null
  }
  stringToSchedule(value: unknown): ScheduleNode[] | undefined {
    return stringToSchedule(value)
  }
  getScheduleParams(schedule: ScheduleMap): Params {
    return getScheduleParams(schedule, this)
  }
}
