import { action, observable } from 'mobx'
import type { HasOnState, MovesSomething } from '../../protocol/abilities'
import { PROTOCOL, type UpdateSource } from '../../protocol/PROTOCOL'
import type { Params } from '../../templates/template'
import type { Drive, Motion } from './drive'

/** What a motor does now: nothing, open, stop, close, or go to a position. */
export const Movement = { none: 0, opens: 1, stops: 2, closes: 3, goes: 4 } as const
export type Movement = (typeof Movement)[keyof typeof Movement]

/** In ms. A motor that doesn't report its end counts as arrived after this time. */
const maxMotionTime = 60_000
const unknownPlace = 50

/** The state of a door, a curtain or a blind, and how its motor moves it now. */
export abstract class MOTOR_PROTOCOL extends PROTOCOL implements MovesSomething, HasOnState {
  abstract readonly drive: Drive
  /** The position that the motor has reported last, in percent. */
  abstract readonly place: number | undefined

  /** The position that the user has chosen with the slider. */
  @observable accessor sliderValue = unknownPlace
  /** The movement after the phone's last command, until the motor has arrived or a minute is over. */
  @observable accessor ingFlag: Movement = Movement.none
  /** Whether the first setup is shown. */
  @observable accessor quickSetup = false
  /** The position at which the movement will end. */
  private target?: number
  private motionTimer?: ReturnType<typeof setTimeout>

  get movedBy(): readonly string[] {
    const { key, place } = this.drive
    return place ? [key, place.key] : [key]
  }
  _stop(): Params {
    return { [this.drive.key]: this.drive.values[1] }
  }
  /** What the motor does now, as far as this phone knows. */
  get movement(): Movement {
    return this.target !== undefined && this.place === this.target ? Movement.none : this.ingFlag
  }
  /** Position of the slider: where the motor is, or where it has been sent. */
  get shownValue(): number | undefined {
    return this.ingFlag === Movement.goes ? this.sliderValue : this.place
  }
  /** The keys that are disabled now. */
  get deadMotions(): readonly Motion[] {
    return []
  }
  /** Whether 0 means open. Otherwise 100 does. */
  isForward(): boolean {
    return this.drive.place?.isForward ?? false
  }
  /** Whether the motor knows its end positions, so that its position in percent is right. */
  canPercentControl(): boolean {
    return true
  }
  /** Whether the user can move the slider. Some motors can't go to a position although they know their ends. */
  canSlide(): boolean {
    return this.canPercentControl()
  }
  /** Whether the motor is learning its end positions, or was interrupted while it did. */
  get isLearning(): boolean {
    return false
  }
  /** Whether the device's tile is lit: unless it is closed, or its position is unknown. */
  isOn(): boolean {
    return this.canPercentControl() && this.place !== undefined && this.place !== (this.isForward() ? 100 : 0)
  }

  @action setQuickSetup(isOpen: boolean): void {
    this.quickSetup = isOpen
  }
  @action initSliderValue(): void {
    this.sliderValue = this.place ?? unknownPlace
  }
  private presses = 0
  /**
   * Call it with each press. Returns a function that says whether this press is still the last one: an answer to an older one
   * says nothing about the present movement.
   */
  countPress(): () => boolean {
    const own = ++this.presses
    return () => own === this.presses
  }
  /** Sets what the motor does now, and the position that it goes to. The movement ends on arrival, or after a minute. */
  @action setMovement(flag: Movement, place?: number): void {
    const [open, closed] = this.isForward() ? [0, 100] : [100, 0]
    clearTimeout(this.motionTimer)
    this.ingFlag = flag
    this.target = flag === Movement.opens ? open : flag === Movement.closes ? closed : place
    if (flag) this.motionTimer = setTimeout(() => this.setMovement(Movement.none), maxMotionTime)
    this.endIfArrived()
  }
  /** Ends the movement if the motor has reached its target. */
  protected endIfArrived(): void {
    if (this.ingFlag && !this.movement) this.setMovement(Movement.none)
  }

  /** Reads a report. It may end or change the shown movement, as another phone or a wall switch can control the motor. */
  override updateParams(params: Params, source?: UpdateSource | false): void {
    const { place } = this
    super.updateParams(params, source)
    if (this.fromServer || !this.ingFlag || this.ingFlag === Movement.stops) return
    const reportedCommand = params[this.drive.key]
    const movement =
      reportedCommand === undefined
        ? undefined
        : [Movement.opens, Movement.none, Movement.closes][this.drive.values.indexOf(reportedCommand)]
    if (movement === undefined) this.endIfTurned(place)
    else if (this.ingFlag !== Movement.goes || !movement) {
      if (movement !== this.ingFlag) this.setMovement(movement)
    }
  }
  /** Ends the movement if the motor moves away from its target: a wall switch or another phone has reversed it. */
  private endIfTurned(before: number | undefined): void {
    const { place: now, target } = this
    if (before === undefined || now === undefined || target === undefined) return
    if (Math.abs(target - now) > Math.abs(target - before)) this.setMovement(Movement.none)
  }
}
