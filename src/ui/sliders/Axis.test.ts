/*
 * Checks how `Axis` turns touches into values and fill positions and back, mostly on a bar of 600
 * points without a thumb.
 */
import { describe, expect, it } from 'vitest'
import { Axis, getCalculatePercentX } from './Axis'

const range = { minPerNum: 1, maxPerNum: 100, step: 1, width: 600, circleR: 0, radius: 20 }

describe('an axis slider', () => {
  // Half of 1 to 100 is 50.5, which is rounded down to 50; touches beyond the ends give the
  // limits.
  it('fills up to the finger and counts whole values', () => {
    const axis = new Axis(range, 1)
    expect(axis.handlePosition(300, 5)).toBe(50)
    expect(axis.insidePositionX).toBe(300)
    expect([-40, 640].map((x) => axis.handlePosition(x, 5))).toEqual([1, 100])
  })

  it('keeps its value if the finger hasn’t moved', () => {
    const axis = new Axis(range, 30)
    expect(axis.handlePosition(300, 5, 300, 5)).toBe(30)
  })

  // At 5 points the corner radius of 20 leaves an inset of 15.
  it('sets a nearly empty fill in, so that it stays inside the rounded bar', () => {
    const axis = new Axis(range, 1)
    axis.handlePosition(5, 0)
    expect(axis.sliderRxRyWidth).toBe(15)
    axis.handlePosition(-1, 0)
    expect(axis.sliderRxRyWidth).toBe(0)
  })

  // The thumb's centre travels from 16 to 600 - 16 = 584.
  it('keeps the thumb inside the bar and shows a value where a touch gives it', () => {
    const axis = new Axis({ ...range, circleR: 16 }, 100)
    expect(axis.insidePositionX).toBe(584)
    for (const value of [1, 2, 50, 99, 100]) {
      axis.updatePositionX(value)
      expect(axis.handlePosition(axis.insidePositionX, 0)).toBe(value)
    }
  })

  it('rounds to a step below one', () => {
    expect([getCalculatePercentX(3.7, 0.5), getCalculatePercentX(3.2, 0.5), getCalculatePercentX(3.7, 1)]).toEqual([
      3.5, 3, 3.7,
    ])
  })
})
