import { describe, expect, it } from 'vitest'
import { columnXAxisOptions, columnYAxisOptions } from './axisOptions'
import { bubbleLines, indexAt, plot } from './scales'

const margins = { left: 30, right: 0, top: 0, bottom: 0 }

describe('a chart', () => {
  const chart = {
    size: [330, 100] as const,
    xAxis: { filed: 'hour', labels: ['01:00', '02:00', '03:00'] },
    yAxis: { labels: [0, 10, 20] },
  }

  it('puts points over their labels and leaves gaps', () => {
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
    expect([-20, 31, 180, 999].map((at) => indexAt(at, x))).toEqual([0, 0, 1, 2])
  })

  it('names the label and each series in the bubble', () => {
    const info = ['Time: #hour', 'Target #value ℃', 'Now #value ℃']
    expect(bubbleLines(info, 'hour', '02:00', [22, null])).toEqual(['Time: 02:00', 'Target 22 ℃', 'Now -- ℃'])
  })
})

it('the axes of a consumption chart cover its records', () => {
  const year = [
    { year: '24/01', value: 12.5 },
    { year: '24/02', value: 3 },
  ]
  expect(columnXAxisOptions(year)).toEqual({ filed: 'year', xLabels: ['24/01', '24/02'], showSome: ['24/01', '24/02'] })
  const april = columnXAxisOptions(4)
  expect([april.xLabels.length, april.xLabels[0], april.showSome.length]).toEqual([30, '04/01', 6])
  const { yLables, processedData } = columnYAxisOptions(year)
  expect(yLables).toEqual([0, 5, 10, 15])
  expect(processedData[1]).toEqual({ year: '24/02', value: 3, originValue: 3 })
  expect(columnYAxisOptions([]).yLables.at(-1)).toBe(1)
})
