import type { CommandTable } from './commands'

/** The numbers that Bluetooth advertisements use for each command to white lamps of type 183. */
export const commands183 = {
  SEND_PAIR_CODE: [19, 3],
  DELETE: [19, 2],
  AUXILIARY_LIGHT1: [17, 2, 1],
  AUXILIARY_LIGHT2: [17, 2, 2],
  TUNRN_ON: [17, 1, 0, 'delay'],
  TUNRN_OFF: [17, 0, 0, 'delay'],
  BRIGHTNESS: [18, 0, 'bright'],
  COLOR_TEMP: [18, 1, 0, 'colorTemp'],
  BRIGHTNESS_COLOR_TEMP: [18, 2, 'bright', 'colorTemp'],
  SLOW_START: [20, 'slowStartTime'],
  SLOW_CLOSE: [21, 'slowCloseTime'],
  SCENE: [32, 'scene'],
  // When the power returns
  POWER_START_OFF: [48, 0],
  POWER_START_CT: [48, 0],
  POWER_START_ON: [48, 1],
  POWER_START_REVERSE: [48, 1],
  POWER_START_STAY: [48, 2],
  POWER_START_SCENE: [48, 2],
  // Modes: brightness, and white from cold to warm
  COLD: [146, 2, 100, 0],
  MIDDLE_LIGHT: [146, 2, 100, 50],
  WARM: [146, 2, 100, 100],
  NIGHT_LIGHT: [146, 2, 1, 50],
  BRIGHT: [146, 2, 100, 0],
  WORK: [146, 2, 80, 0],
  READ: [146, 2, 60, 50],
  GOOD_NIGHT: [146, 2, 20, 100],
} as const satisfies CommandTable
