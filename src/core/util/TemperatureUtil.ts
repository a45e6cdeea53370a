/** The small surplus lifts exact halves over the error of binary fractions. */
const toTwoDecimals = (value: number): number => (Math.sign(value) * Math.round(Math.abs(value) * 100 + 1e-6)) / 100 + 0 // no "-0"

export const TemperatureUtil = {
  fahrenheitToCelsius: (fahrenheit: number): number => toTwoDecimals((fahrenheit - 32) / 1.8),
  celsiusToFahrenheit: (celsius: number): number => toTwoDecimals(1.8 * celsius + 32),
}
