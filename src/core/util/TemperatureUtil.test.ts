import { expect, test } from 'vitest'
import { TemperatureUtil } from './TemperatureUtil'

const { fahrenheitToCelsius, celsiusToFahrenheit } = TemperatureUtil

test('temperatures keep two decimals, halves away from zero', () => {
  expect([100, 32, 31.991].map(fahrenheitToCelsius)).toEqual([37.78, 0, -0.01])
  expect([-40, 37.5, 0.025, 31].map(celsiusToFahrenheit)).toEqual([-40, 99.5, 32.05, 87.8])
})
