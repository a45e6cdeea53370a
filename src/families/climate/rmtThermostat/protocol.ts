import { observable, observableRef } from 'mobx'
import { isRecord, readNumber } from '../../../core/util/outside'
import { commandThing } from '../../../things/command/commandThing'
import { hasReading } from '../../../things/kits/readings/format'
import type { Switched } from '../../../things/protocol/abilities'
import { PROTOCOL } from '../../../things/protocol/PROTOCOL'
import { quietOptions, sendSetting } from '../../../things/settings/sendSetting'
import type { Params } from '../../../things/templates/template'
import { type DayId, dayIds } from '../programs/days'

/** A time (hour × 100 + minute), and the temperature from then on in tenths of a degree. */
export interface ProgramPoint {
  start: number
  target: number
}
type Mode = 0 | 1 | 2
export const modes = { antifreeze: 0, manual: 1, program: 2 } as const

/** The days in the order of `Date.getDay()`. */
const byNumber: readonly DayId[] = ['sun', 'mon', 'tues', 'wed', 'thur', 'fri', 'sat']

export const isPoint = (point: unknown): point is ProgramPoint =>
  isRecord(point) && hasReading(point['start']) && hasReading(point['target'])
/** The points of a day; undefined if the day wasn't reported, or not in a readable form. */
export const readPoints = (day: unknown): ProgramPoint[] | undefined =>
  Array.isArray(day) ? day.filter(isPoint) : undefined

/** A thermostat with a program for each day. */
export class RMT_THERMOSTAT_PROTOCOL extends PROTOCOL implements Switched {
  /** The day that is edited, 0 is Sunday. No page uses it, nor the days and the edited point below. */
  @observable accessor whatDay = 1
  @observableRef accessor mon: ProgramPoint[] = []
  @observableRef accessor tues: ProgramPoint[] = []
  @observableRef accessor wed: ProgramPoint[] = []
  @observableRef accessor thur: ProgramPoint[] = []
  @observableRef accessor fri: ProgramPoint[] = []
  @observableRef accessor sat: ProgramPoint[] = []
  @observableRef accessor sun: ProgramPoint[] = []
  @observable accessor tmpHour = 10
  @observable accessor tmpMinute = 30
  @observable accessor tmpTarget = 190
  /** Start of the edited point; nothing while a new one is added. */
  @observable accessor editStart: number | null = null

  get isReported(): boolean {
    return this.params['state'] !== undefined
  }
  isOn(): boolean {
    return this.params['state'] === 'on'
  }
  isOff(): boolean {
    return !this.isOn()
  }
  toggle(isOn = this.isOn()): Params {
    return { state: isOn ? 'off' : 'on' }
  }
  private hasMode(mode: Mode): boolean {
    return readNumber(this.params['workMode']) === mode
  }
  isAntifreezeMode = (): boolean => this.hasMode(modes.antifreeze)
  isManualMode = (): boolean => this.hasMode(modes.manual)
  isProgramMode = (): boolean => this.hasMode(modes.program)
  antifreezeMode = (): Params => ({ workMode: modes.antifreeze })
  manualMode = (): Params => ({ workMode: modes.manual })
  programMode = (): Params => ({ workMode: modes.program })

  /** True when the device has accepted; shows a message if not. */
  sendParams(params: Params): Promise<boolean> {
    return sendSetting(this.thing, params, quietOptions)
  }
  sendParamsWithVibrate(params: Params): Promise<boolean> {
    return commandThing(this.thing, params)
  }

  /** Begins to edit a day. No page uses it. */
  initProgramData(): void {
    Object.assign(this, { tmpHour: 10, tmpMinute: 30, tmpTarget: 190, whatDay: new Date().getDay() })
    for (const day of dayIds) this[day] = readPoints(this.params[day]) ?? this[day]
  }
  /** The points of the edited day. No page uses it. */
  getProgramListData(): ProgramPoint[] {
    return this[byNumber[this.whatDay]!]
  }
  /** Puts the edited point into its day, in place of the old one. No page uses it. */
  onSaveTmpProgramData(): void {
    const start = this.tmpHour * 100 + this.tmpMinute
    const rest = this.getProgramListData().filter((point) => point.start !== start && point.start !== this.editStart)
    this[byNumber[this.whatDay]!] = [...rest, { start, target: this.tmpTarget }]
  }

  /** Opens the choice of how far the room may be from the target before the heating starts. */
  onWaveRange(): void {
    void import('./openWaveRange').then(({ openWaveRange }) => openWaveRange(this))
  }
}
