import type { ApplianceType } from '../../native/infrared'

/** Kinds of appliances, by the numbers of the infrared kit: another company's software, which has the remotes' codes. */
export const ELECTRIC_TYPE_STB = 1
export const ELECTRIC_TYPE_TV = 2
export const ELECTRIC_TYPE_DVD = 3
export const ELECTRIC_TYPE_PROJECTOR = 5
export const ELECTRIC_TYPE_FAN = 6
export const ELECTRIC_TYPE_AC = 7
export const ELECTRIC_TYPE_LIGHT = 8
export const ELECTRIC_TYPE_TV_BOX = 10
/** All kinds of appliances, in the order in which the user sees them. */
export const ELECTRIC_TYPE_ARRAY: readonly ApplianceType[] = [
  ELECTRIC_TYPE_STB,
  ELECTRIC_TYPE_TV,
  ELECTRIC_TYPE_AC,
  ELECTRIC_TYPE_TV_BOX,
  ELECTRIC_TYPE_PROJECTOR,
  ELECTRIC_TYPE_FAN,
  ELECTRIC_TYPE_LIGHT,
  ELECTRIC_TYPE_DVD,
]

/** The keys of an air conditioner's remote. `WIND_U` and `WIND_L` are the swing up and down, and to the sides. */
export const AC_KEY_POWER = 'POWER'
export const AC_KEY_MODE = 'MODE'
export const AC_KEY_SPEED = 'SPEED'
export const AC_KEY_WIND_U = 'WIND_U'
export const AC_KEY_WIND_L = 'WIND_L'
/** The temperature itself. No page uses this key. */
export const AC_KEY_TEMP = 'TEMP'
/** The buttons that raise and lower the temperature. */
export const AC_KEY_TEMP_U = 'TEMP_U'
export const AC_KEY_TEMP_D = 'TEMP_D'

/** The modes: automatic, cooling, heating, fan, drying. */
export const AC_MODE_ARRAY = ['a', 'r', 'h', 'w', 'd'] as const
/** The fan speeds; `s0` is automatic. */
export const AC_SPEED_ARRAY = ['s0', 's1', 's2', 's3'] as const
/** Swing off and on: `u` up and down, `l` from side to side. */
export const AC_WIND_U_ARRAY = ['u0', 'u1'] as const
export const AC_WIND_L_ARRAY = ['l0', 'l1'] as const

/** The last state that was sent to an air conditioner, as it never reports one. */
export interface AcStatus {
  POWER: boolean
  TEMP: number
  MODE: (typeof AC_MODE_ARRAY)[number]
  SPEED: (typeof AC_SPEED_ARRAY)[number]
  WIND_U: (typeof AC_WIND_U_ARRAY)[number]
  WIND_L: (typeof AC_WIND_L_ARRAY)[number]
}

/** How far a blaster is with learning a key. */
export const FLAG_LEARNING = 0
export const FLAG_LEARN_SUCCESS = 1
export const FLAG_LEARN_FAIL = 2
export type LearnFlag = 0 | 1 | 2

const digitKeys = ['0', '1', '2', '3', '4', '5', '6', '7', '8', '9']
const navigationKeys = ['up', 'down', 'left', 'right', 'vol+', 'vol-', 'ch+', 'ch-']
const menuKeys = ['power', 'menu', 'back', 'ok', 'boot', ...navigationKeys]
const playerKeys = [
  'ff',
  'rew',
  'previous',
  'next',
  'pause',
  'play',
  'stop',
  'switch',
  'power',
  'menu',
  'back',
  'ok',
  'mute',
]
const projectorKeys = ['exit', 'mute', 'focus+', 'focus-', 'lightness', 'power', 'poweroff', 'menu', 'ok']
/** Keys with a fixed place on the remote on the screen. All others are listed below it. */
export const baseKeys: Readonly<Record<number, readonly string[]>> = {
  [ELECTRIC_TYPE_STB]: [...menuKeys, ...digitKeys],
  [ELECTRIC_TYPE_TV_BOX]: menuKeys,
  [ELECTRIC_TYPE_TV]: [...menuKeys, 'exit', 'mute', 'info', ...digitKeys],
  [ELECTRIC_TYPE_DVD]: [...playerKeys, ...navigationKeys, ...digitKeys],
  [ELECTRIC_TYPE_FAN]: ['fanspeed', 'mode', 'timer', 'oscillation', 'power', 'poweroff'],
  [ELECTRIC_TYPE_PROJECTOR]: [...projectorKeys, ...navigationKeys],
  [ELECTRIC_TYPE_LIGHT]: ['power', 'poweroff'],
}
