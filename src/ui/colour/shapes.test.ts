/*
 * Checks that the two mappings of a shape, from value to point and back, undo each other, that
 * touches beyond a line or disk give its limit values, and where a ring puts its indicator. The
 * cases share one square area.
 */
import { describe, expect, it } from 'vitest'
import type { Hsv } from './colour'
import { type Area, hueDisk, huePlane, hueRing, line, ringMeasures, type Shape } from './shapes'

const area: Area = { width: 255, height: 255 }
const thirdOf = (indicator: number) => indicator / 3

describe('a picture that a cursor runs over', () => {
  it('shows each colour at the point where a touch chooses the same colour', () => {
    // Each has v 1, and on rings s 1 too: these shapes return nothing else, so other values
    // wouldn't come back.
    const colours: [Shape<Hsv>, Hsv][] = [
      [huePlane(27), { h: 210, s: 0.3, v: 1 }],
      [hueDisk(25), { h: 300, s: 0.8, v: 1 }],
      [hueRing(), { h: 45, s: 1, v: 1 }],
      [hueRing(thirdOf), { h: 190, s: 1, v: 1 }],
    ]
    for (const [shape, value] of colours) {
      const { h, s, v } = shape.valueAt(shape.placeOf(value, area), area)
      expect([h, s, v].map((part) => part.toFixed(6))).toEqual([value.h, value.s, value.v].map((p) => p.toFixed(6)))
    }
    for (const shape of [line(30, 100), line(30, 100, true), line(30, 254)])
      expect(shape.valueAt(shape.placeOf(37, area), area)).toBeCloseTo(37)
  })

  it('has its first and last value at its ends, also for touches beyond them', () => {
    const warmToCold = line(30, 100)
    const reversed = line(30, 100, true)
    // With an inset of 30 the ends lie at 30 and 255 - 30 = 225.
    expect([-50, 30, 225, 900].map((x) => warmToCold.valueAt({ x, y: 0 }, area))).toEqual([0, 0, 100, 100])
    expect([-50, 900].map((x) => reversed.valueAt({ x, y: 0 }, area))).toEqual([100, 0])
    // Straight above the middle, 527.5 away: far beyond the radius of 102.5, so s stops at 1.
    expect(hueDisk(25).valueAt({ x: 127.5, y: -400 }, area)).toEqual({ h: 0, s: 1, v: 1 })
  })

  it('places a ring’s indicator in the middle of its band', () => {
    const below = { h: 180, s: 1, v: 1 }
    const { indicator, radius } = ringMeasures(255)
    const { x, y } = hueRing().placeOf(below, area)
    expect(indicator).toBe(40)
    expect(radius).toBeCloseTo(114.17, 2)
    // Hue 180 lies straight below the middle, so the corner is at 127.5 - 20 and 127.5 + 114.17 -
    // 20.
    expect([x - indicator / 2, y - indicator / 2].map((side) => Number(side.toFixed(2)))).toEqual([107.5, 221.67])
    expect(ringMeasures(255, thirdOf)).toMatchObject({ padding: 40 / 3, radius: expect.closeTo(100.83, 2) })
  })
})
