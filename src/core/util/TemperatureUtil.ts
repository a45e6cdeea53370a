/** Rounds to 1/`parts`, halves away from zero. The small addend makes up for the error of binary fractions. */
const round = (value: number, parts: number): number =>
  (Math.sign(value) * Math.round(Math.abs(value) * parts + 1e-6)) / parts + 0 // no "-0"

const toTwoDecimals = (value: number): number => round(value, 100)
const toTenth = (value: number): string => round(value, 10).toFixed(1)

/** Converts temperatures between units, and reads those of sensors. */
export const TemperatureUtil = {
  fahrenheitToCelsius: (fahrenheit: number): number => toTwoDecimals((fahrenheit - 32) / 1.8),
  celsiusToFahrenheit: (celsius: number): number => toTwoDecimals(1.8 * celsius + 32),
  /** Celsius → Fahrenheit, as a text with one decimal. */
  changeToTemperatureF: (celsius: number | string): string => toTenth(1.8 * Number(celsius) + 32),
  /** The hundredths that Zigbee sensors report, as a signed 16-bit number: "-5.1". Other clients show the same digits. */
  getInt16Result(value: unknown): string {
    const whole = Number.parseInt(String(value), 10) || 0
    return (((whole << 16) >> 16) / 100).toFixed(1)
  },
}
