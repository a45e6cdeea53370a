import { computed, extendObservable, observable } from 'mobx'
import type { Thing } from '../../model/Thing'
import type { Params } from '../../templates/template'
import { MULTIPLE_CHANNEL_PROTOCOL } from '../channelSwitch/MULTIPLE_CHANNEL_PROTOCOL'
import type { Channel } from '../channelSwitch/records'
import { defaults, fieldOf, type RelayFields } from './fields'

export const WorkMode = { asSwitch: 1, asMotor: 2, asMeter: 3 } as const
export const isSwitch = ({ protocol }: Thing): boolean => protocol['WORK_MODE'] === WorkMode.asSwitch

const channelCount = 2
const shared = ['switches', 'configure', 'lock']

/** The fields of the table come with the construction. */
const WithFields = MULTIPLE_CHANNEL_PROTOCOL as new (
  params: Params,
  thing: Thing,
) => MULTIPLE_CHANNEL_PROTOCOL & RelayFields

/**
 * A relay with two channels that serves as two switches, drives a motor with both, or measures. Of what it reports
 * nothing is kept but what the table of its fields names.
 */
export class HBKN_M8_PROTOCOL extends WithFields {
  /** Whether the device has ever told its work mode. */
  @observable accessor SELECTED_WORK_MODE = false

  constructor(params: Params, thing: Thing) {
    super(params, thing)
    this.switches = this.switches.slice(0, channelCount)
    this.pulses = this.pulses.slice(0, channelCount)
    this.powerOnOffParams = this.powerOnOffParams.slice(0, channelCount)
    extendObservable(this, defaults)
  }

  @computed get SWITCHES(): Channel[] {
    return this.switches
  }
  get START_TIME_ARRAY(): [string, string] {
    return [this.START_TIME_00, this.START_TIME_01]
  }

  protected override updateParam(key: string, value: any, params: Params): void {
    const field = fieldOf.get(key)
    if (field) Object.assign(this, { [field]: value })
    else if (key === 'pulses') this.pulses = value
    else if (shared.includes(key)) super.updateParam(key, value, params)
    if (key === 'workMode') this.SELECTED_WORK_MODE = true
  }

  /** Whether consumption is being counted; a motor takes both channels, which are counted as one. */
  currentStart(outlet: number, workMode: number): boolean {
    const end = this.getEnd(workMode === WorkMode.asMotor ? 0 : outlet)
    return Boolean(this[`START_TIME${end}`]) && !this[`END_TIME${end}`]
  }
  /** One press starts a count, the next one ends it. */
  getSendTimeParams(outlet: number, workMode: number, now: string): Params {
    const isRunning = this.currentStart(outlet, workMode)
    const ends = workMode === WorkMode.asMotor ? (['_00', '_01'] as const) : [this.getEnd(outlet)]
    const times = ends.map((end) => ({
      [`startTime${end}`]: isRunning ? this[`START_TIME${end}`] : now,
      [`endTime${end}`]: isRunning ? now : '',
    }))
    return Object.assign({}, ...times)
  }
  private getEnd(outlet: number): '_00' | '_01' {
    return outlet === 0 ? '_00' : '_01'
  }
}

/** The lighter model. */
export class HBKN_M8_NYPQ_PROTOCOL extends HBKN_M8_PROTOCOL {}
