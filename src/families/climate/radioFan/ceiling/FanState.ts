import { StorageKeys } from '../../../../core/storage/StorageKeys'
import type { Thing } from '../../../../things/model/Thing'

/** The fan's lamp: brightness in percent, and white from warm (1) to cool (100). */
export interface FanLamp {
  lightValue: number
  colorTempValue: number
}
/** What each light effect makes of the lamp. */
export const effects: Record<string, FanLamp> = {
  [StorageKeys.WHITE_LIGHT]: { lightValue: 100, colorTempValue: 100 },
  [StorageKeys.MIDDLE_LIGHT]: { lightValue: 100, colorTempValue: 50 },
  [StorageKeys.WARM_LIGHT]: { lightValue: 100, colorTempValue: 1 },
  [StorageKeys.NIGHT_LIGHT]: { lightValue: 10, colorTempValue: 1 },
}

/** The last commands that the fan was sent; it never reports its state. */
export interface FanState extends Partial<FanLamp> {
  /** Switches fan and lamp together. */
  mainSwitch?: boolean
  fanSwitch?: boolean
  lightSwitch?: boolean
  speed?: number | null
  direction?: string | null
  /** A key of `effects`. */
  lightEffect?: string | null
  silence?: boolean
  /** The fan's second light. */
  auxiliaryLightLamp?: boolean
  windDeflector?: boolean
}
export type StateKey = keyof FanState

/** The whole state after one key was set; without a value the key is toggled. */
export function changeState(state: FanState, key: StateKey, value?: FanState[StateKey]): FanState {
  const next = { ...state, [key]: value ?? !state[key] }
  switch (key) {
    case 'speed':
    case 'direction':
      return { ...next, mainSwitch: true, fanSwitch: true }
    case 'lightEffect':
      return { ...next, ...effects[String(value)], mainSwitch: true, lightSwitch: true }
    case 'fanSwitch':
      return next.fanSwitch ? next : { ...next, speed: null, direction: null }
    case 'mainSwitch':
      if (next.mainSwitch) return next
      return { ...next, fanSwitch: false, lightSwitch: false, speed: null, direction: null, lightEffect: null }
    default:
      return next
  }
}

/** The fan's state by the last commands, which are stored in a tag. */
export const readState = (thing: Thing): FanState => thing.tags.functionCheckOrNot ?? {}
