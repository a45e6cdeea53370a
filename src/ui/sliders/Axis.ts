import { action, observable } from 'mobx'
import { clamp, stepFrom, withoutRoundingError } from './steps'

export interface AxisRange {
  /** The lowest and the highest value. */
  minPerNum: number
  maxPerNum: number
  step: number
  /** Length of the bar. */
  width: number
  /** Radius of the thumb, which stays inside the bar; 0 without one. */
  circleR: number
  /** Corner radius of the fill. */
  radius: number
}

/** Rounds a slider's value down for steps below 1: to the whole number, or to one step above it. */
export function getCalculatePercentX(value: number, step: number): number {
  if (!(step > 0 && step < 1)) return value
  const whole = Math.floor(value)
  return whole + step < value ? whole + step : whole
}

/** The value of a `BarSlider` and where its fill ends. */
export class Axis {
  /** Where the fill ends, in points. */
  @observable accessor insidePositionX = 0
  /** The value of the slider. */
  @observable accessor percentX = 100
  /** How far the fill is set in at top and bottom: a nearly empty one stays inside the rounded bar. */
  @observable accessor sliderRxRyWidth = 0

  constructor(
    private range: AxisRange,
    value: number,
  ) {
    this.updatePositionX(value)
  }

  /**
   * Sets the value that belongs to a touch, and returns it. Nothing changes while the finger is still at x2, y2, where
   * it came down.
   */
  @action handlePosition(x: number, y: number, x2?: number, y2?: number): number {
    if (x === x2 && y === y2) return this.percentX
    const { minPerNum, maxPerNum, step, width, circleR } = this.range
    const part = clamp((x - circleR) / (width - 2 * circleR), 0, 1)
    const value = withoutRoundingError(minPerNum + part * (maxPerNum - minPerNum))
    const stepped = () => withoutRoundingError(minPerNum + Math.floor((value - minPerNum) / step) * step)
    this.percentX = part === 1 ? maxPerNum : step < 1 ? getCalculatePercentX(value, step) : stepped()
    this.fillTo(part)
    return this.percentX
  }

  /** Sets the value and moves the fill there. */
  @action updatePositionX(value = this.percentX): number {
    const { minPerNum, maxPerNum } = this.range
    this.percentX = value
    this.fillTo(clamp((value - minPerNum) / (maxPerNum - minPerNum), 0, 1))
    return value
  }

  stepBy(steps: number): number {
    const { minPerNum, maxPerNum, step } = this.range
    return this.updatePositionX(stepFrom(this.percentX, steps, minPerNum, maxPerNum, step))
  }

  /** Adapts the fill to another size or range of the bar. */
  fit(range: AxisRange): void {
    this.range = range
    this.updatePositionX()
  }

  private fillTo(part: number): void {
    const { width, circleR, radius } = this.range
    this.insidePositionX = circleR + part * (width - 2 * circleR)
    this.sliderRxRyWidth = circleR || part === 0 ? 0 : Math.max(radius - this.insidePositionX, 0)
  }
}
