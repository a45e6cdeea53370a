import { type Drive, toPlace } from '../../../things/kits/motor/drive'
import { MOTOR_PROTOCOL } from '../../../things/kits/motor/MOTOR_PROTOCOL'
import { reportedNumber } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'

const drive: Drive = { key: 'switch', values: ['on', 'pause', 'off'], place: { key: 'setclose', isForward: true } }
const calibrated = 1

/** A curtain on a Wi-Fi motor. It reports how far it is closed. */
export class CURTAIN_PROTOCOL extends MOTOR_PROTOCOL {
  readonly drive = drive
  /** 1 once the motor has learned its end positions. */
  @reportedNumber accessor calibState: number | undefined

  /** How far the curtain is closed, in percent, as last reported. */
  get place(): number | undefined {
    return toPlace(this.params['setclose'])
  }
  /** Whether the motor has learned its end positions. */
  isCalibrated(): boolean {
    return Number(this.calibState) === calibrated
  }
  override get isLearning(): boolean {
    return Number(this.params['calibration']) === 1
  }
  /** The command that makes the motor forget its end positions. */
  clearLimit(): Params {
    return { calibState: 0 }
  }

  /** The position that the slider shows: always the reported one. */
  override get shownValue(): number | undefined {
    return this.place
  }
  /** Lets the slider follow each reported position, and ends the shown movement when the curtain has arrived. */
  protected override updateParam(key: string, value: any, params: Params): void {
    super.updateParam(key, value, params)
    if (key !== 'setclose') return
    this.initSliderValue()
    this.endIfArrived()
  }
}
