import { observable, observableRef } from 'mobx'
import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import { MULTIPLE_CHANNEL_PROTOCOL } from '../../../things/kits/channelSwitch/MULTIPLE_CHANNEL_PROTOCOL'
import type { Params } from '../../../things/templates/template'

/** The stroke of a switch's motor has been measured; its `deviceid` comes along. */
export const motorCalibrated = 'W6_MOTOR_CALIBRATED'
const asMotor = 2

export const noColor = 'transparent'
/** The light behind the keys, while channels are on or off. */
interface Effects {
  r?: number
  g?: number
  b?: number
  statusLight?: string
}
const toColor = ({ r, g, b, statusLight }: Effects = {}): string =>
  statusLight === 'off' || [r, g, b].some((part) => typeof part !== 'number') ? noColor : `rgb(${r}, ${g}, ${b})`

const fields = [
  'subDevices',
  'sledOnline',
  'lightMode',
  'lightSwitch',
  'shock',
  'doNotDisturb',
  'doNotDisturbTime',
  'onEffects',
  'offEffects',
  'timeZone',
  'motorReversal',
  'calibState',
  'electromotor',
  'percentageControl',
  'workMode',
]

/** A touch wall switch with an ambient light. In motor mode it drives a curtain instead of its channels. */
export class BASIC_W6_PROTOCOL extends MULTIPLE_CHANNEL_PROTOCOL {
  protected override readonly fields = fields
  @observableRef accessor subDevices: Params[] = []
  @observable accessor sledOnline = 'on'
  @observable accessor lightMode = 0
  @observable accessor lightSwitch = 'off'
  @observable accessor shock: number | undefined = undefined
  @observable accessor doNotDisturb: unknown = undefined
  @observableRef accessor doNotDisturbTime: { from: string; to: string } | undefined = undefined
  @observableRef accessor onEffects: Effects | undefined = undefined
  @observableRef accessor offEffects: Effects | undefined = undefined
  @observable accessor timeZone: unknown = undefined
  @observable accessor motorReversal: unknown = undefined
  @observable accessor calibState: unknown = undefined
  @observable accessor electromotor: number | undefined = undefined
  @observable accessor percentageControl: number | undefined = undefined
  @observable accessor workMode: number | undefined = undefined

  get turnOnColor(): string {
    return toColor(this.onEffects)
  }
  get turnOffColor(): string {
    return toColor(this.offEffects)
  }
  getLanControlLightSwitchApi(): string {
    return mdnsPath.LAN_CONTROL_LIGHT_SWITCH
  }
  isMotorMode(): boolean {
    return Number(this.workMode) === asMotor
  }

  protected override updateParam(key: string, value: any, params: Params): void {
    super.updateParam(key, value, params)
    if (key === 'calibState' && value === true && !this.fromServer)
      AppEventEmitter.emit(motorCalibrated, this.thing.deviceid)
  }
}
