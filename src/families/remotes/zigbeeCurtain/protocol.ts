import { action, observable } from 'mobx'
import { type Drive, toPlace } from '../../../things/kits/motor/drive'
import { Movement, MOTOR_PROTOCOL } from '../../../things/kits/motor/MOTOR_PROTOCOL'
import type { HasBattery } from '../../../things/protocol/abilities'
import { reported, reportedNumber } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'

const zigbeeDrive: Drive = {
  key: 'curtainAction',
  values: ['open', 'pause', 'close'],
  place: { key: 'openPercent', isForward: true },
}

/** Curtains behind a Zigbee hub. `curPercent` says how far they are closed. */
export abstract class ZIGBEE_MOTOR_PROTOCOL extends MOTOR_PROTOCOL implements HasBattery {
  readonly drive = zigbeeDrive
  @reportedNumber accessor curPercent: number | undefined
  @reportedNumber accessor battery: number | undefined

  /** Before the motor knows its end positions, its reports mean nothing. */
  get place(): number | undefined {
    return this.canPercentControl() ? toPlace(this.curPercent) : undefined
  }
  override get shownValue(): number | undefined {
    return this.place
  }
  /** A newly reported position moves the slider, and ends the movement that the page shows if it has arrived. */
  protected override updateParam(key: string, value: any, params: Params): void {
    super.updateParam(key, value, params)
    if (key !== 'curPercent') return
    // the cloud's record may be older than this motion
    if (!this.fromServer || !this.ingFlag) this.initSliderValue()
    this.endIfArrived()
  }
}

const normal = 'normal'
/** The value of `motorClb` while the motor learns its end positions. */
export const learning = 'calibration'
const oneStep = 5
const halfWay = 50

/** A curtain behind a Zigbee hub, whose motor has to learn its end positions. */
export class ZIGBEE_CURTAIN_PROTOCOL extends ZIGBEE_MOTOR_PROTOCOL {
  /** "normal" once the motor knows its end positions, "calibration" while it learns them. */
  @reported accessor motorClb: string | undefined = undefined
  @observable private accessor isGuessed = false

  override canPercentControl(): boolean {
    return this.motorClb === normal
  }
  override get isLearning(): boolean {
    return this.motorClb === learning
  }
  /** Before the motor knows its end positions, the position is guessed from the last command. */
  override get place(): number | undefined {
    return this.canPercentControl() ? super.place : this.isGuessed ? this.sliderValue : undefined
  }
  @action override initSliderValue(): void {
    const place = toPlace(this.curPercent)
    this.isGuessed = place !== undefined
    this.sliderValue = place ?? halfWay
  }
  /** Moves the guessed position on. True at its end. */
  @action guessStep(towards: 'open' | 'close'): boolean {
    this.isGuessed = true
    const next = this.sliderValue + (towards === 'open' ? -oneStep : oneStep)
    this.sliderValue = Math.min(Math.max(next, 0), 100)
    const isThere = this.sliderValue === (towards === 'open' ? 0 : 100)
    if (isThere) this.setMovement(Movement.none)
    return isThere
  }
  /** Puts the drawing in the middle after a stop, as the position isn't known. */
  @action guessHalfWay(): void {
    this.isGuessed = false
    this.sliderValue = halfWay
  }
}
