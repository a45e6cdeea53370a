/*
 * Checks `plot` and `indexAt` on a chart whose numbers are easy to follow: 330 wide less a left
 * margin of 30 leaves three bands of 100.
 */
import { describe, expect, it } from 'vitest'
import { indexAt, plot } from './scales'

const margins = { left: 30, right: 0, top: 0, bottom: 0 }

describe('a chart', () => {
  const chart = {
    size: [330, 100] as const,
    xAxis: { filed: 'hour', labels: ['01:00', '02:00', '03:00'] },
    yAxis: { labels: [0, 10, 20] },
  }

  it('puts points over their labels and leaves gaps', () => {
    // The point is first in its list but belongs to the third label, which decides its place.
    const late = [{ hour: '03:00', value: 20 }]
    const gap = [
      { hour: '01:00', value: 5 },
      { hour: '02:00', value: null },
    ]
    const { series, x, y } = plot({ ...chart, data: [late, gap] }, margins)
    expect(series).toEqual([
      [null, null, 20],
      [5, null, null],
    ])
    expect([x(2), y(20), y(0)]).toEqual([230, 0, 100])
  })

  it('finds the label under a finger, also beyond the ends', () => {
    const { x } = plot({ ...chart, data: [] }, margins)
    // Before the limits 0 and 2 apply, -20 gives -1 and 999 gives 9.
    expect([-20, 31, 180, 999].map((at) => indexAt(at, x))).toEqual([0, 0, 1, 2])
  })
})
