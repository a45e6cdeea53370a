/*
 * Checks the rows, labels and selection that `init` derives from a time, without rendering a
 * wheel. Valid input gives one list and one selected row for each shown column; other input must
 * throw a `TypeError` with the exact message.
 */
import { describe, expect, it } from 'vitest'
import { OneBasedMinutePicker, QXTimePicker } from './QXTimePicker'

const valuesOf = (list: { value: string | number }[][]) => list.map((column) => column.map(({ value }) => value))

describe('the columns of a time wheel', () => {
  it('select the rows of a time', () => {
    const { value, list } = QXTimePicker.init({ value: '8:30', haveSec: false, hourStr: 'h' })
    // Parts are compared as numbers, so "8" finds the row whose value is "08".
    expect(value).toEqual([8, 30])
    expect(list.map((column) => column.length)).toEqual([24, 60])
    expect(list[0]![8]).toEqual({ label: '8 h', value: '08' })
  })

  it('have the wanted steps, number of rows and leading zeros', () => {
    const halves = valuesOf(QXTimePicker.init({ value: '1.5', haveMin: false, haveSec: false, hourStep: 0.5 }).list)
    // 24 hours in steps of 0.5 make 48 rows, and a fractional step turns leading zeros off.
    expect(halves[0]).toHaveLength(48)
    expect(halves[0]!.slice(0, 4)).toEqual(['0', '0.5', '1', '1.5'])
    // Without hours, the two parts are minutes and seconds; only the seconds lose their zero.
    const fives = { value: '05:10', haveHour: false, minuteStep: 5, secondStep: 5, supportPadStartZero: false }
    expect(valuesOf(QXTimePicker.init(fives).list).map((column) => column.slice(0, 3))).toEqual([
      ['00', '05', '10'],
      ['0', '5', '10'],
    ])
  })

  it('refuse what they cannot show', () => {
    // A step of 7 doesn't divide 60, and is refused even though the minutes are hidden. "08:30"
    // has two parts for three columns, and 07 lies between the rows 0 and 15.
    const refused: [Parameters<typeof QXTimePicker.init>[0], string][] = [
      [{ value: '08', haveMin: false, haveSec: false, minuteStep: 7 }, 'minuteStep 参数 7 无效'],
      [{ value: '08:30' }, 'value 参数 08:30 无效'],
      [{ value: '75:00', haveHour: false }, 'value 参数时字段 75 无效'],
      [{ value: '08:07', haveSec: false, minuteStep: 15 }, 'value 参数分字段 07 无效'],
    ]
    for (const [props, message] of refused) expect(() => QXTimePicker.init(props)).toThrow(new TypeError(message))
  })

  it('count minutes from 1 where asked', () => {
    const { value, list } = OneBasedMinutePicker.init({ value: '0:1', minuteStep: 5, haveSec: false })
    // Minute 1 is in row 0, as these rows start at 1 instead of 0.
    expect(value).toEqual([0, 0])
    expect(valuesOf(list)[1]!.slice(0, 3)).toEqual([1, 6, 11])
    expect(OneBasedMinutePicker.init({ value: '' }).value).toEqual([0, 0, 0])
  })
})
