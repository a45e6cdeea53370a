import { afterEach, expect, test, vi } from 'vitest'
import { CommonUtils } from './CommonUtils'

const { UTCTimeTranslate, timeoutCall } = CommonUtils

afterEach(() => {
  vi.restoreAllMocks()
  vi.useRealTimers()
})

test('names are sorted, Chinese ones first', () => {
  const sort = (names: string[]) =>
    names
      .map((name) => ({ name }))
      .sort(CommonUtils.characterSorting)
      .map(({ name }) => name)
  expect(sort(['中', 'abc', 'aab', '阿', 'ab', 'a', 'b'])).toEqual(['阿', '中', 'a', 'aab', 'ab', 'abc', 'b'])
  expect(CommonUtils._characterSort({ room: 'x' }, { room: 'x' }, 'room')).toBe(0)
})

test.each([
  ['00:30', true, -480, '16:30', true],
  ['16:30', false, -480, '00:30', true],
  ['08:00', false, 0, '08:00', false],
  ['12:00(+1)', true, 0, '12:00', false],
  ['00:00', true, 0, '00:00', false],
  ['20:00', true, 300, '01:00', false], // west of Greenwich the day changes the other way
  ['03:00', false, 300, '22:00', false],
  ['05:45', true, -345, '00:00', false],
])('%s, to UTC: %s, at an offset of %i minutes', (time, toUTC, offset, value, crossDay) => {
  vi.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(offset)
  expect(UTCTimeTranslate(time, toUTC)).toEqual({ value, crossDay })
})

test.each([
  ['1.10.0', '1.9.9', 1],
  ['3.5', '3.5.0', 0],
  ['2.0.0', '10.0', -1],
  ['0.0.0', undefined, 0],
])('version %s beside %s', (a, b, order) => {
  expect(CommonUtils.compareVersion(a, b)).toBe(order)
})

test('texts, numbers and addresses are converted to bytes', () => {
  expect(CommonUtils.strToUtf8Bytes('é😀')).toEqual([-61, -87, -16, -97, -104, -128])
  expect([0, 255, 258].map((number) => [...CommonUtils.number2Uint8Array(number)])).toEqual([[0], [255], [2, 1]])
  expect(CommonUtils.uint8Array2NumberFromBig([1, 2])).toBe(258)
  expect(CommonUtils.getAddr('0A1B2C3D', 4)).toEqual([10, 27, 44, 61])
  expect([CommonUtils.getAddr(undefined, 4), CommonUtils.getAddr('0A1B')]).toEqual([
    [0, 0, 0, 0],
    [10, 27],
  ])
  expect(CommonUtils.creatRandomNumber(4)).toMatch(/^[\da-f]{8}$/)
  expect(CommonUtils.s16()).toMatch(/^[\dA-Za-z]{16}$/)
})

test('memory sizes are written in gigabytes, colours in hex', () => {
  expect([30_433, '7680', 0].map(CommonUtils.TFCardMemoryTranslate)).toEqual(['29.72G', '7.5G', 0])
  expect(CommonUtils.rgbToHex(255, 0, 10)).toBe('#ff000a')
})

test('`timeoutCall` ends with the operation or the timeout', async () => {
  vi.useFakeTimers()
  expect(await timeoutCall(async (a: number, b: number) => a + b, 10_000, 1, 2)).toBe(3)
  await expect(timeoutCall(() => Promise.reject(new Error('no card')), 10_000)).rejects.toThrow('no card')
  const silent = expect(timeoutCall(() => new Promise(() => undefined), 10_000)).rejects.toThrow('timeout')
  expect(vi.getTimerCount()).toBe(1)
  vi.advanceTimersByTime(10_000)
  await silent
})
