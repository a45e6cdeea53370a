import { expect, it, test } from 'vitest'
import { TemperatureUtil } from './TemperatureUtil'

const { fahrenheitToCelsius, celsiusToFahrenheit } = TemperatureUtil

test('temperatures keep two decimals, halves away from zero', () => {
  expect([100, 32, 31.991].map(fahrenheitToCelsius)).toEqual([37.78, 0, -0.01])
  expect([-40, 37.5, 0.025, 31].map(celsiusToFahrenheit)).toEqual([-40, 99.5, 32.05, 87.8])
})

it.each([
  [-512, '-5.1', '22.8'],
  [2345, '23.4', '74.1'],
  [40000, '-255.4', '-427.7'],
  [25, '0.3', '32.5'],
  [-4, '-0.0', '32.0'],
  ['', '0.0', '32.0'],
])('reads the hundredths %s as %s ℃ and %s ℉', (value, celsius, fahrenheit) => {
  expect(TemperatureUtil.getInt16Result(value)).toBe(celsius)
  expect(TemperatureUtil.changeToTemperatureF(celsius)).toBe(fahrenheit)
})
