import { observable } from 'mobx'
import { ZigbeeSubDeviceProtocolBase } from '../../../things/kits/ZigbeeSubDeviceProtocolBase'
import type { Params } from '../../../things/templates/template'
import { dayIds } from '../programs/days'
import { getScheduleParams, type ScheduleMap, type ScheduleNode, stringToSchedule } from './model'

/** "0" by hand, "1" off but for frost, "2" by its week. */
export type WorkMode = '0' | '1' | '2'
const targets = { 0: 'manTargetTemp', 1: 'ecoTargetTemp', 2: 'autoTargetTemp' } as const

/** A radiator valve. Its temperatures are tenths of a degree. */
export class THERMOSTAT_7017_PROTOCOL extends ZigbeeSubDeviceProtocolBase {
  protected override readonly fields = [
    'workMode',
    'workState',
    'temperature',
    'manTargetTemp',
    'autoTargetTemp',
    'ecoTargetTemp',
    'curTargetTemp',
    'tempCorrection',
    'windowSwitch',
    'childLock',
    'battery',
    ...dayIds,
  ]
  @observable accessor workMode: WorkMode | undefined
  /** "1" while it heats. */
  @observable accessor workState: string | undefined
  @observable accessor temperature: number | undefined
  @observable accessor manTargetTemp: number | undefined
  @observable accessor autoTargetTemp: number | undefined
  @observable accessor ecoTargetTemp: number | undefined
  @observable accessor curTargetTemp: number | undefined
  @observable accessor tempCorrection: number | undefined
  @observable accessor windowSwitch: boolean | undefined
  @observable accessor childLock: boolean | undefined
  @observable accessor mon: string | undefined
  @observable accessor tues: string | undefined
  @observable accessor wed: string | undefined
  @observable accessor thur: string | undefined
  @observable accessor fri: string | undefined
  @observable accessor sat: string | undefined
  @observable accessor sun: string | undefined

  getTargetTempValue(workMode: WorkMode | undefined): number | undefined {
    return this[targets[workMode ?? '0']]
  }
  /** Whoever sets a target by hand wants it now. */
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
  /** Conditions speak of degrees. */
  getFinalLocalValue(value: number, key: string): number | null {
    return key === 'temperature' ? value / 10 : null
  }
  stringToSchedule(value: unknown): ScheduleNode[] | undefined {
    return stringToSchedule(value)
  }
  getScheduleParams(schedule: ScheduleMap): Params {
    return getScheduleParams(schedule)
  }
}
