import { action } from 'mobx'
import { findAsked } from '../../../connectivity/operator/presses'
import { curtainKinds, type MovingKind } from '../../../things/kits/motor/moving'
import { reported, reportedNumber } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import { ZIGBEE_MOTOR_PROTOCOL } from '../zigbeeCurtain/protocol'

const bothLimits = 3
/** Types that aren't numbered as in `curtainKinds`. */
const ownKinds: Readonly<Record<number, MovingKind>> = { 7: 'shutter', 8: 'shutter', 9: 'screen', 10: 'awning' }

export type Direction = 'forward' | 'reverse'

/** A motor for curtains, blinds and awnings, which runs on a battery. */
export class CURTAIN_MOTOR_PROTOCOL extends ZIGBEE_MOTOR_PROTOCOL {
  /** 1 runs as long as a button is held, 2 runs to a place. */
  @reportedNumber accessor runningMode: number | undefined
  @reported accessor motorDir: Direction | undefined = undefined
  /** Seconds for which it goes on once it is fully open. */
  @reportedNumber accessor extraTime: number | undefined
  /** Which end positions are set: 3 is both. */
  @reportedNumber accessor limitState: number | undefined
  /** The number of what the motor moves; `kind` names it. */
  @reportedNumber accessor type: number | undefined
  /** Whether the slider still shows the place to which the motor was sent, as the motor hasn't reported its own yet. */
  waitForReportCurPercent = false

  get kind(): MovingKind {
    const type = Number(this.type)
    return ownKinds[type] ?? curtainKinds[type - 1] ?? 'shutter'
  }
  /** Whether both end positions are set, without which the motor knows no percentage. */
  override canPercentControl(): boolean {
    return Number(this.limitState) === bothLimits
  }
  /** Whether it can be moved to a percentage: only in running mode 2. */
  override canSlide(): boolean {
    return this.canPercentControl() && Number(this.runningMode) === 2
  }

  override get shownValue(): number | undefined {
    return this.waitForReportCurPercent ? this.sliderValue : this.place
  }
  /** Sets what the motor does now. If it goes to a place, the slider shows that until the motor has reported its own. */
  @action override setMovement(...[flag, place]: Parameters<ZIGBEE_MOTOR_PROTOCOL['setMovement']>): void {
    this.waitForReportCurPercent = place !== undefined && flag !== 0
    super.setMovement(flag, place)
  }
  protected override updateParam(key: string, value: any, params: Params): void {
    if (key === 'curPercent' && !this.fromServer) this.waitForReportCurPercent = false
    super.updateParam(key, value, params)
  }

  toggleAction(curtainAction: 'open' | 'pause' | 'close'): Params {
    return { curtainAction }
  }
  setMotorDir(motorDir: Direction): Params {
    return { motorDir }
  }
  /** The command that reverses the direction. It takes into account a command that the motor hasn't answered yet. */
  turnRound(): Params {
    const now = findAsked(this.thing, 'motorDir') ?? this.motorDir
    return this.setMotorDir(now === 'forward' ? 'reverse' : 'forward')
  }
  setRunningMode(runningMode: number): Params {
    return { runningMode }
  }
  /** The command that stores the motor's present position as one of its ends. */
  setLimit(setLimit: 'upper' | 'lower'): Params {
    return { setLimit }
  }
  clearLimit(clearLimit = 'all'): Params {
    return { clearLimit }
  }
  queryBattery(): Params {
    return { query: 'battery' }
  }
}
