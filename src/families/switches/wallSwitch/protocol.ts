import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import { toNumbers, toRecord } from '../../../core/util/outside'
import { MULTIPLE_CHANNEL_PROTOCOL } from '../../../things/kits/channelSwitch/MULTIPLE_CHANNEL_PROTOCOL'
import { motorCalibrated } from '../../../things/kits/motor/motorCalibrated'
import type { Work } from '../../../things/protocol/abilities'
import { reported, reportedNumber, reportedRecord, reportedWhole, type Unread } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'

const asMotor = 2

/** The colour of a key whose light is off. */
export const noColor = 'transparent'
/** The light behind the keys, while channels are on or off. */
interface Effects {
  r?: number
  g?: number
  b?: number
  statusLight?: string
}
function toColor(effects: unknown): string {
  const { r, g, b, statusLight }: Effects = toRecord(effects)
  const color = toNumbers([r, g, b])
  return statusLight === 'off' || color.length < 3 ? noColor : `rgb(${color.join(', ')})`
}

/** A touch wall switch with an ambient light. In motor mode it drives a curtain instead of its channels. */
export class BASIC_W6_PROTOCOL extends MULTIPLE_CHANNEL_PROTOCOL {
  @reportedWhole accessor subDevices: readonly unknown[] = []
  /** "on" while a light shows the state of the network. */
  @reported accessor sledOnline = 'on'
  /** The mode of the ambient light: an index of `lightModes`. */
  @reportedNumber accessor lightMode: number | undefined
  /** Whether the ambient light is "on" or "off". */
  @reported accessor lightSwitch = 'off'
  /** 1 if the switch vibrates when it is touched. */
  @reportedNumber accessor shock: number | undefined
  @reported accessor doNotDisturb: unknown = undefined
  @reportedRecord() accessor doNotDisturbTime: Unread | undefined
  /** The light behind the keys whose channels are on; `offEffects` is that behind the others. */
  @reportedRecord() accessor onEffects: Unread | undefined
  @reportedRecord() accessor offEffects: Unread | undefined
  @reported accessor timeZone: unknown = undefined
  @reported accessor motorReversal: unknown = undefined
  /** True once the motor is calibrated. */
  @reported accessor calibState: unknown = undefined
  /** The motor's last command: 0 opens, 1 stops, 2 closes. */
  @reportedNumber accessor electromotor: number | undefined
  /** How far the curtain is open, in percent. */
  @reportedNumber accessor percentageControl: number | undefined
  /** 2 is the motor mode. */
  @reportedNumber accessor workMode: number | undefined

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
  override get work(): Work {
    return this.isMotorMode() ? 'motor' : 'switches'
  }
  /** In motor mode, the switch counts as on while its curtain is open. */
  override isOn(): boolean {
    return this.isMotorMode() ? Number(this.percentageControl) > 0 : super.isOn()
  }

  /** Takes over a reported param, and announces the end of the motor's calibration. */
  protected override updateParam(key: string, value: any, params: Params): void {
    super.updateParam(key, value, params)
    if (key === 'calibState' && value === true && !this.fromServer)
      AppEventEmitter.emit(motorCalibrated, this.thing.deviceid)
  }
}
