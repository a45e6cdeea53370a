import { action, observable } from 'mobx'
import type { HasOnState, MovesSomething } from '../../protocol/abilities'
import { PROTOCOL, type UpdateSource } from '../../protocol/PROTOCOL'
import type { Params } from '../../templates/template'
import type { Drive, Motion } from './drive'

/** The last command from this phone, until the motor has arrived or a minute is over. */
export const Ing = { none: 0, opens: 1, stops: 2, closes: 3, goes: 4 } as const
export type Ing = (typeof Ing)[keyof typeof Ing]

/** A motor that doesn't report its end counts as arrived after this time. */
const longestMotion = 60_000
const unknownPlace = 50

/** The state of a door, a curtain or a blind, and of its motion. */
export abstract class MOTOR_PROTOCOL extends PROTOCOL implements MovesSomething, HasOnState {
  abstract readonly drive: Drive
  /** The place that the motor has told last. */
  abstract readonly place: number | undefined

  /** Where the slider stands once it has been moved. */
  @observable accessor sliderValue = unknownPlace
  @observable accessor ingFlag: Ing = Ing.none
  /** Its first setup is to be shown. */
  @observable accessor quickSetup = false
  /** Where the motion ends. */
  private target?: number
  private ingTimer?: ReturnType<typeof setTimeout>

  get movedBy(): readonly string[] {
    const { key, place } = this.drive
    return place ? [key, place.key] : [key]
  }
  _stop(): Params {
    return { [this.drive.key]: this.drive.values[1] }
  }
  /** What the motor does now, as far as this phone knows. */
  get motion(): Ing {
    return this.target !== undefined && this.place === this.target ? Ing.none : this.ingFlag
  }
  /** Position of the slider: where the motor is, or where it has been sent. */
  get shownValue(): number | undefined {
    return this.ingFlag === Ing.goes ? this.sliderValue : this.place
  }
  /** Directions in which the motor can't go now. */
  get deadMotions(): readonly Motion[] {
    return []
  }
  /** 0 is open. */
  isForward(): boolean {
    return this.drive.place?.isForward ?? false
  }
  canPercentControl(): boolean {
    return true
  }
  /** Can be sent to any position. */
  canSlide(): boolean {
    return this.canPercentControl()
  }
  /** The motor is learning its end positions, or was interrupted while it did. */
  get isLearning(): boolean {
    return false
  }
  /** Its tile is lit unless it is closed, or its place is unknown. */
  isOn(): boolean {
    return this.canPercentControl() && this.place !== undefined && this.place !== (this.isForward() ? 100 : 0)
  }

  @action setQuickSetup(isOpen: boolean): void {
    this.quickSetup = isOpen
  }
  @action initSliderValue(): void {
    this.sliderValue = this.place ?? unknownPlace
  }
  private orders = 0
  /** Returns whether this is still the last press: an answer to an older one says nothing about the present motion. */
  takeOrder(): () => boolean {
    const own = ++this.orders
    return () => own === this.orders
  }
  /** Notes a command. It is over once the motor has arrived, or after a minute. */
  @action begin(flag: Ing, place?: number): void {
    const [open, closed] = this.isForward() ? [0, 100] : [100, 0]
    clearTimeout(this.ingTimer)
    this.ingFlag = flag
    this.target = flag === Ing.opens ? open : flag === Ing.closes ? closed : place
    if (flag) this.ingTimer = setTimeout(() => this.begin(Ing.none), longestMotion)
    this.arrive()
  }
  protected arrive(): void {
    if (this.ingFlag && !this.motion) this.begin(Ing.none)
  }

  /** Another phone or the wall switch may have turned it round, or stopped it. */
  override updateParams(params: Params, source?: UpdateSource | false): void {
    const { place } = this
    super.updateParams(params, source)
    if (this.fromServer || !this.ingFlag || this.ingFlag === Ing.stops) return
    const said = params[this.drive.key]
    const motion = said === undefined ? undefined : [Ing.opens, Ing.none, Ing.closes][this.drive.values.indexOf(said)]
    if (motion === undefined) this.turn(place)
    else if (this.ingFlag !== Ing.goes || !motion) {
      if (motion !== this.ingFlag) this.begin(motion)
    }
  }
  private turn(before: number | undefined): void {
    const { place: now, target } = this
    if (before === undefined || now === undefined || target === undefined) return
    if (Math.abs(target - now) > Math.abs(target - before)) this.begin(Ing.none)
  }
}
