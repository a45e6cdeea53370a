import { action, observable, runInAction } from 'mobx'
import { toNumber } from '../../../core/util/outside'
import { type Drive, type Motion, toPlace } from '../../../things/kits/motor/drive'
import { Movement, MOTOR_PROTOCOL } from '../../../things/kits/motor/MOTOR_PROTOCOL'
import type { UpdateSource } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'

/** The commands of a door that moves to its ends only. */
const endsDrive: Drive = { key: 'op', values: [1, 2, 3] }
/** The commands of a door that also moves to a position. */
const placeDrive: Drive = { ...endsDrive, place: { key: 'per' } }
/** Values of `statu`, and of `op` for "stop". */
const [fullyOpen, fullyClosed, stop] = [5, 6, 2]
const openPlace = 100
const closedPlace = 0
/** The end that the door reports after opening or closing. */
const endAfter: Readonly<Record<number, number>> = { 1: fullyOpen, 3: fullyClosed }

/** A door that rolls up. Some report their position in `per`, where 100 is open. */
export class ROLLING_DOOR_PROTOCOL extends MOTOR_PROTOCOL {
  get drive(): Drive {
    return this._hasPerField() ? placeDrive : endsDrive
  }
  /** Whether “fully open” or “fully closed” was reported after the last command. */
  @observable private accessor isEndCurrent: boolean | undefined = undefined
  private lastMotion: unknown

  get place(): number | undefined {
    const { per, statu, op } = this.params
    const isEnd = this.isEndCurrent ?? (op === undefined || endAfter[toNumber(op)] === toNumber(statu))
    return toPlace(per) ?? (isEnd ? { [fullyOpen]: openPlace, [fullyClosed]: closedPlace }[toNumber(statu)] : undefined)
  }
  /** Whether the door reports its position. */
  _hasPerField(): boolean {
    return 'per' in this.params
  }
  _isChildLockEnabled(): boolean {
    return toNumber(this.params['child']) === 1
  }
  /** A child lock disables all keys but "stop". */
  override get deadMotions(): readonly Motion[] {
    return this._isChildLockEnabled() ? ['open', 'close'] : []
  }

  /**
   * Whether the door's last reported end still counts after this report. A moving door may report the end that it has
   * left: that doesn't count.
   */
  private isEndReported(params: Params): boolean {
    const { op = this.lastMotion, statu = this.params['statu'] } = params
    const end = endAfter[toNumber(op)]
    const isSame = toNumber(statu) === toNumber(this.params['statu'])
    if (end && end !== toNumber(statu)) return !('op' in params || isSame) // moved by hand
    const isNews = 'statu' in params && (Boolean(end) || !isSame || !('op' in params))
    return isNews || (this.isEndCurrent ?? this.place !== undefined)
  }

  override updateParams(params: Params, source?: UpdateSource | false): void {
    const { op = this.lastMotion } = params
    if (!this.fromServer && ('statu' in params || 'op' in params)) {
      const isEndCurrent = this.isEndReported(params)
      runInAction(() => (this.isEndCurrent = isEndCurrent))
    }
    // the door has moved while the phone wasn't connected
    else if (op !== this.lastMotion) runInAction(() => (this.isEndCurrent = undefined))
    this.lastMotion = op
    super.updateParams(params, source)
    // the cloud's record may be older than this motion
    if (this.fromServer) {
      if (!this.ingFlag) this.initSliderValue()
      this.endIfArrived()
    } else if ('per' in this.params) this.updateSlider(params)
  }
  /** Moves the slider only when the door stops: until then it stays at the chosen position. */
  @action private updateSlider({ statu, per, op }: Params): void {
    if (toNumber(statu) === fullyOpen || toPlace(per) === openPlace) this.stopAt(openPlace)
    else if (toNumber(statu) === fullyClosed || toPlace(per) === closedPlace) this.stopAt(closedPlace)
    else if (toNumber(op) === stop) this.stopAt(this.place ?? this.sliderValue)
    else this.endIfArrived()
  }
  private stopAt(place: number): void {
    this.sliderValue = place
    this.setMovement(Movement.none)
  }
}

/** Opens a window, or tilts it. */
export class WINDOW_OPENER_PROTOCOL extends ROLLING_DOOR_PROTOCOL {
  /** The value of `dtype` for a tilted window. */
  static readonly D_TYPE_6 = 6
  /** The command that sets `dtype`: `D_TYPE_6` tilts the window. */
  _dType(dtype: number): Params {
    return { dtype }
  }
  isTilted(): boolean {
    return toNumber(this.params['dtype']) === WINDOW_OPENER_PROTOCOL.D_TYPE_6
  }
  override _hasPerField(): boolean {
    return true
  }
}
