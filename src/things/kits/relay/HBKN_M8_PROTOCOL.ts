import { computed, extendObservable, observable } from 'mobx'
import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import type { Thing } from '../../model/Thing'
import type { Work } from '../../protocol/abilities'
import { stateOf } from '../../protocol/stateOf'
import type { Params } from '../../templates/template'
import { MULTIPLE_CHANNEL_PROTOCOL } from '../channelSwitch/MULTIPLE_CHANNEL_PROTOCOL'
import type { Channel } from '../channelSwitch/records'
import { motorCalibrated } from '../motor/motorCalibrated'
import { countsPower } from '../meter/countsPower'
import { defaults, fieldOf, type RelayFields } from './fields'

/** The values of a relay's param `workMode`. */
export const WorkMode = { asSwitch: 1, asMotor: 2, asMeter: 3 } as const
const works: Record<number, Work> = { [WorkMode.asSwitch]: 'switches', [WorkMode.asMeter]: 'meter' }
/** Whether a relay works as two switches. */
export const isSwitch = (thing: Thing): boolean => stateOf(thing, HBKN_M8_PROTOCOL)?.WORK_MODE === WorkMode.asSwitch

/** Turns numbers that other clients have stored as text back into numbers. */
const toShape = (field: keyof RelayFields, value: unknown): unknown =>
  typeof defaults[field] === 'number' && typeof value === 'string' && value.trim() ? Number(value) : value

const channelCount = 2
/** Params that the relay has like other switches: the class for those keeps them. */
const switchParams = ['switches', 'configure', 'lock']

const Counting = countsPower(MULTIPLE_CHANNEL_PROTOCOL)
/** The fields are added in the constructor. */
const WithFields = Counting as new (params: Params, thing: Thing) => InstanceType<typeof Counting> & RelayFields

/**
 * A relay with two channels. It works as two switches, as a motor's switch, or as a meter. Only params listed in
 * `fields.ts` are kept.
 */
export class HBKN_M8_PROTOCOL extends WithFields {
  /** Whether the device has ever reported its work mode. */
  @observable accessor SELECTED_WORK_MODE = false

  constructor(params: Params, thing: Thing) {
    super(params, thing)
    this.switches = this.switches.slice(0, channelCount)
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
    if (field) Object.assign(this, { [field]: toShape(field, value) })
    else if (key === 'pulses') this.pulses = value
    else if (switchParams.includes(key)) super.updateParam(key, value, params)
    if (key === 'workMode') this.SELECTED_WORK_MODE = true
    if (key === 'calibState' && this.CALIB_STATE && !this.fromServer)
      AppEventEmitter.emit(motorCalibrated, this.thing.deviceid)
  }

  override getReported(key: string): any {
    const field = fieldOf.get(key)
    return field ? this[field] : super.getReported(key)
  }

  /** What the relay does. Until it has reported that, it may drive a motor. */
  override get work(): Work {
    return works[this.WORK_MODE] ?? 'motor'
  }
  /** A motor's relay counts as on while what it moves is open, as curtains do. */
  override isOn(): boolean {
    return this.work === 'motor' ? Number(this.CURRENT_LOCATION) > 0 : super.isOn()
  }
  /** The params that change its work, with the settings for it. */
  getSendChangeModeParams(settings: Params, workMode: number): Params {
    return { ...settings, workMode }
  }
  showMultipleChannelTimer(): boolean {
    return this.WORK_MODE === WorkMode.asSwitch
  }
  getSetWorkApi(): string {
    return mdnsPath.LAN_CONTROL_M8_SETWORK
  }
  /** Whether the relay can't work as a meter, so that this choice is hidden. */
  hiddenElectricMode(): boolean {
    return false
  }
}

/** The relay model without a meter. */
export class HBKN_M8_NYPQ_PROTOCOL extends HBKN_M8_PROTOCOL {
  override hiddenElectricMode(): boolean {
    return true
  }
}
