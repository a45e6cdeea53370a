import type { CommandTable } from './commands'

/** The commands of lamps of type 166 and similar ones, as numbers for Bluetooth advertisements. */
export const commands166 = {
  sendPairCode: [19, 3],
  delete: [19, 2],
  turnOn: [17, 1],
  turnOff: [17, 0],
  selectLightIntensity: [18, 0, 'bright'],
  selectWTColourTemp: [18, 1, 0, 'colorTemperature'],
  colorTemperatureAndBright: [18, 2, 'bright', 'colorTemperature'],
  selectRGB: [18, 3, 0, 0, 'r', 'g', 'b'],
  selectRGBAndBright: [18, 4, 'bright', 0, 'r', 'g', 'b'],
  // Modes
  Gradual: [22, 2],
  Pulse: [22, 3],
  Breath: [22, 5],
  Strobe: [22, 6],
  // Colours and channels of plant lights
  blue_red: [23, 0],
  red: [23, 1],
  blue: [23, 2],
  three: [24, 0],
  two: [24, 1],
  one: [24, 2],
  clearDelays: [25, 0],
  setDelays: [25, 'setDelayOn', 'setDelayOff'],
  // When the power returns
  off: [48, 0],
  on: [48, 1],
  stay: [48, 2],
} as const satisfies CommandTable
