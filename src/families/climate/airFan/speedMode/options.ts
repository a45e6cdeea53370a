import type { TextKey } from '../../../../core/texts/I18n'
import type { PROTOCOL } from '../../../../things/protocol/PROTOCOL'

/** What a ceiling fan with a lamp reports. */
interface SpeedModeState {
  /** Whether the fan is on. */
  fSwitch?: boolean
  /** Whether the lamp is on. */
  lSwitch?: boolean
  /** A key of `options.speed`. */
  speed?: string
  /** A key of `options.mode`, or `manual`. */
  mode?: string
}
export const readState = (protocol: PROTOCOL): SpeedModeState =>
  Object.fromEntries(['fSwitch', 'lSwitch', 'speed', 'mode'].map((key) => [key, protocol.getReported(key)]))

/** What a row of the fan's page sets: a speed, or a breeze (`mode`). */
export type Choice = 'speed' | 'mode'
/** The speeds and breezes that the fan accepts, with their names. */
export const options: Record<Choice, Record<string, TextKey>> = {
  speed: { 1: 'FAN_RANGER_FOR_ONE', 2: 'FAN_RANGER_FOR_TWO', 3: 'FAN_RANGER_FOR_THREE' },
  mode: { nature: 'NATURE_FOR_FAN', comfort: 'FRESH_FOR_FAN' },
}
/** The options that are proposed while the fan has reported none. */
export const defaultOptions: Record<Choice, string> = { speed: '1', mode: 'comfort' }
/** The mode of a fan that keeps one speed. */
export const manual = 'manual'

/** The seconds that the blades in the picture need for one turn. */
export const getTurnTime = (speed: unknown): number => ({ 3: 0.6, 2: 0.8 })[Number(speed)] ?? 1
